import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useDispatch } from 'react-redux';
import Loading from '../../components/common/Loading';
import { openAbove } from '../../components/common/openAbove';
import { SimpleHeaderPure } from '../../components/common/SimpleHeader';
import { ThemeButton } from '../../components/common/ThemeButton';
import { useCloseOnBack } from '../../components/common/useCloseOnBack';
import { closeAdditionalModal } from '../../core/actions/modalActions';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { ToastService } from '../../core/toast/toastService';
import { triggerHapticFeedback } from '../../platform/haptics';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import type { EditableCategoryEdge } from '../catalog/pantryCategoriesCatalog';
import {
  type WithAllPantryCategories,
  withHouseholdPantryAllCategoriesQuery,
} from '../catalog/withPantryCategories';
import { saveCategoryOrder } from '../changeCategories';
import CreateCategoryContainer from './CreateCategoryContainer';

type Props = WithAllPantryCategories & {
  /** Receives the categories as they stand when the list is left. */
  saveCategories?: (categories: EditableCategoryEdge[]) => void;
  close?: () => void;
};

type RowProps = { category: EditableCategoryEdge; place: number; onEdit: () => void };

const ShownCategory = ({ category, place, onEdit }: RowProps) => (
  <View style={styles.row}>
    <TouchableOpacity accessibilityRole="button" onPress={onEdit} style={styles.label}>
      <Text style={styles.place}>{place}</Text>
      <Text numberOfLines={1} style={styles.name}>
        {category.node.name}
      </Text>
    </TouchableOpacity>
    <Sortable.Handle>
      <Sortable.Touchable onTap={onEdit} style={styles.handle}>
        <Image
          accessibilityLabel={`Move ${category.node.name}`}
          source={require('../../../assets/icons/drag-handle.png')}
          style={styles.handlePicture}
        />
      </Sortable.Touchable>
    </Sortable.Handle>
  </View>
);

const HiddenCategory = ({ category, onEdit }: Omit<RowProps, 'place'>) => (
  <TouchableOpacity accessibilityRole="button" onPress={onEdit} style={styles.row}>
    <Text numberOfLines={1} style={[styles.name, styles.hiddenName]}>
      {category.node.name}
    </Text>
    <Text style={styles.edit}>EDIT</Text>
  </TouchableOpacity>
);

/** The household's pantry categories, to be put in order, edited and added. */
function EditPantryCategoriesListContainer({
  householdPantryCategories,
  error,
  saveCategories,
  close,
}: Props) {
  const dispatch = useDispatch();
  const scrollArea = useAnimatedRef<Animated.ScrollView>();
  const known = householdPantryCategories?.edges;
  const versions = known?.map(({ node }) => node.updatedAt).join();
  const [listed, setListed] = useState({ categories: known ?? [], versions });
  const orderChanged = useRef(false);

  // A new stored order replaces the one that the user was arranging.
  if (known && versions !== listed.versions) setListed({ categories: known, versions });

  const { categories } = listed;
  const shown = categories.filter(({ node }) => node.isActive);
  const hidden = categories.filter(({ node }) => !node.isActive);

  const leave = () => {
    if (orderChanged.current) {
      saveCategoryOrder(categories);
    }
    saveCategories?.(categories);
    if (close) close();
    else dispatch(closeAdditionalModal());
  };
  useCloseOnBack(leave);

  const isUnknown = !known && !!error;
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once, when the answer failed
  useEffect(() => {
    if (!isUnknown) return;
    ToastService.showNetworkErrorToast();
    leave();
  }, [isUnknown]);

  const openForm = (category?: EditableCategoryEdge) => {
    if (orderChanged.current) saveCategoryOrder(categories);
    orderChanged.current = true;
    const position = category?.node.isActive ? shown.indexOf(category) : null;
    openAbove('CreateCategoryContainer', closeForm => (
      <CreateCategoryContainer
        category={category && { ...category.node, position }}
        close={closeForm}
      />
    ));
  };

  const reorder = (reordered: EditableCategoryEdge[]) => {
    orderChanged.current = true;
    setListed({ categories: [...reordered, ...hidden], versions });
  };

  return (
    <View style={styles.screen}>
      <SimpleHeaderPure goBack={leave} title="Pantry Categories" />
      {known ? (
        <>
          <View style={[styles.column, styles.captions]}>
            <Text style={styles.caption}>TAP TO EDIT</Text>
            <Text style={styles.caption}>DRAG TO REORDER</Text>
          </View>
          <Animated.ScrollView
            contentContainerStyle={[styles.column, styles.list]}
            ref={scrollArea}
            style={styles.scrollArea}
          >
            <Sortable.Grid
              activeItemScale={1.02}
              columns={1}
              customHandle
              data={shown}
              dragActivationDelay={1}
              inactiveItemOpacity={1}
              keyExtractor={({ node }) => node.id}
              onDragEnd={({ data }) => reorder(data)}
              onDragStart={triggerHapticFeedback}
              overDrag="vertical"
              renderItem={({ item, index }) => (
                <ShownCategory category={item} onEdit={() => openForm(item)} place={index + 1} />
              )}
              scrollableRef={scrollArea}
            />
            {hidden.length > 0 && (
              <>
                <Text style={[styles.caption, styles.hiddenCaption]}>HIDDEN CATEGORIES</Text>
                {hidden.map(category => (
                  <HiddenCategory
                    category={category}
                    key={category.node.id}
                    onEdit={() => openForm(category)}
                  />
                ))}
              </>
            )}
          </Animated.ScrollView>
          <View style={[styles.column, styles.button]}>
            <ThemeButton onPress={() => openForm()} text="+ Add a category" wide />
          </View>
        </>
      ) : (
        <Loading />
      )}
    </View>
  );
}

const Sheet = withHouseholdPantryAllCategoriesQuery(EditPantryCategoriesListContainer);
export default Object.assign(Sheet, { displayName: 'EditPantryCategoriesListContainer' });

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  column: { alignSelf: 'center', maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
  captions: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingBottom: 8,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  caption: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: 0.4 },
  scrollArea: { flex: 1 },
  list: { paddingBottom: 20, paddingTop: 20 },
  row: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    height: 54,
    paddingLeft: 20,
  },
  label: { alignItems: 'center', alignSelf: 'stretch', flex: 1, flexDirection: 'row' },
  place: { color: '#98A2B3', fontFamily: 'Lato-Bold', fontSize: 14, width: 32 },
  name: { color: TEXT_DARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  handle: { alignItems: 'center', height: 53, justifyContent: 'center', width: 64 },
  handlePicture: { height: 24, tintColor: '#98A2B3', width: 24 },
  hiddenCaption: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    marginTop: 25,
    paddingBottom: 8,
    paddingHorizontal: 20,
  },
  hiddenName: { color: TEXT_SOFT },
  edit: { color: THEME_GREEN, fontFamily: 'Lato-Black', fontSize: 12, paddingHorizontal: 20 },
  button: { paddingBottom: 20, paddingHorizontal: 20 },
});
