import { useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import Loading from '../../components/common/Loading';
import { SimpleHeaderPure } from '../../components/common/SimpleHeader';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { useCloseOnBack } from '../../components/common/useCloseOnBack';
import { closeAdditionalModal } from '../../core/actions/modalActions';
import { TEXT_DARK, WARNING_RED } from '../../core/theme/colors';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { alert } from '../../platform/alert';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import type { PantryCategoryNode } from '../catalog/purchasesCatalog';
import { type CategoryValues, deleteCategory, saveCategory } from '../changeCategories';

const MOST_LETTERS = 40;
const FROM_ONE_UP = /^[1-9]+[0-9]*$/;

type Props = {
  /** The category to edit; without one the form adds one. */
  category?: Pick<PantryCategoryNode, 'id' | 'name' | 'isActive' | 'isDefault' | 'position'>;
  onEdit?: (saved: CategoryValues) => void;
  onDelete?: () => void;
  close?: () => void;
};

/** People count places from 1, the pantry from 0. */
const placeAsText = (position?: number | null) => (position == null ? '' : String(position + 1));

/** Adds a pantry category, or changes or deletes one. */
export default function CreateCategoryContainer({ category, onEdit, onDelete, close }: Props) {
  const dispatch = useDispatch();
  const [name, setName] = useState(category?.name ?? '');
  const [position, setPosition] = useState(category ? placeAsText(category.position) : '1');
  const [isShown, setShown] = useState(category?.isActive ?? true);
  const [nameMessage, setNameMessage] = useState('');
  const [positionMessage, setPositionMessage] = useState('');
  const [loading, setLoading] = useState(false);
  const edited = useRef(false);

  const isOwn = !category?.isDefault;
  const closeForm = () => (close ? close() : dispatch(closeAdditionalModal()));

  const isValid = () => {
    const isNamed = !!name.trim();
    const isPlaced = !position || FROM_ONE_UP.test(position.trim());
    setNameMessage(isNamed ? '' : 'CATEGORY NAME CANNOT BE EMPTY');
    setPositionMessage(isPlaced ? '' : 'POSITION MUST BE GREATER THAN 0');
    return isNamed && isPlaced;
  };

  const save = async () => {
    if (!isValid()) return false;
    setLoading(true);
    const values = {
      categoryId: category?.id,
      // The pantry knows its own categories by their exact names.
      name: isOwn ? capitalizeEveryWordInString(name) : name,
      position: isShown ? Math.max(Number(position) - 1, 0) : null,
      isActive: isShown,
    };
    Keyboard.dismiss();
    const isSaved = await saveCategory(values, () => category && onEdit?.(values));
    setLoading(false);
    return isSaved;
  };

  const saveAndClose = async () => {
    if (await save()) closeForm();
  };

  const leave = () => {
    if (category && edited.current) save();
    closeForm();
  };
  useCloseOnBack(leave);

  const remove = async (categoryId: string) => {
    setLoading(true);
    Keyboard.dismiss();
    const isDeleted = await deleteCategory(categoryId);
    setLoading(false);
    if (!isDeleted) return;
    onDelete?.();
    closeForm();
  };

  const confirmRemoval = ({ id, name: knownName }: NonNullable<Props['category']>) =>
    alert('', `Are you sure you want to delete ${knownName}?`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Yes, Delete it', style: 'destructive', onPress: () => remove(id) },
    ]);

  const changeName = (text: string) => {
    edited.current = true;
    setName(text);
    setNameMessage('');
  };

  const changePosition = (text: string) => {
    edited.current = true;
    setPosition(text);
    setPositionMessage('');
  };

  const changeShown = (shown: boolean) => {
    edited.current = true;
    setShown(shown);
  };

  const renderButton = () => {
    if (loading) return <Loading />;
    if (!name || !isOwn) return null;
    return category ? (
      <ThemeButtonOutline
        color={WARNING_RED}
        onPress={() => confirmRemoval(category)}
        text="Delete Category"
        wide
      />
    ) : (
      <ThemeButtonOutline onPress={saveAndClose} text="Save New Category" wide />
    );
  };

  return (
    <View style={styles.screen}>
      <SimpleHeaderPure goBack={leave} title={category ? 'Edit Category' : 'Add Category'} />
      <ScrollView
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.form}
        keyboardShouldPersistTaps="handled"
      >
        <ThemeTextInput
          autoFocus={isOwn}
          clearButton={isOwn}
          editable={isOwn}
          error={!!nameMessage}
          errorMessage={nameMessage}
          errorUnderline
          limit={isOwn ? MOST_LETTERS : undefined}
          name="CATEGORY NAME"
          noUnderline={!isOwn}
          onChangeText={changeName}
          onClearInput={() => changeName('')}
          placeholder="Garage Fridge"
          returnKeyType="done"
          value={name}
        />
        <View style={styles.line}>
          <ThemeTextInput
            containerStyle={styles.position}
            error={!!positionMessage}
            errorMessage={positionMessage}
            errorUnderline
            keyboardType="number-pad"
            name="POSITION"
            onChangeText={changePosition}
            value={position}
          />
          {!!category && (
            <View style={styles.shown}>
              <Text style={styles.caption}>SHOW IN PANTRY</Text>
              <ThemeSwitch name="Show in pantry" onValueChange={changeShown} value={isShown} />
            </View>
          )}
        </View>
        <View style={styles.button}>{renderButton()}</View>
      </ScrollView>
    </View>
  );
}

CreateCategoryContainer.displayName = 'CreateCategoryContainer';

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  form: {
    alignSelf: 'center',
    maxWidth: MAX_MOBILE_WIDTH,
    paddingHorizontal: 20,
    paddingTop: 20,
    width: '100%',
  },
  line: { flexDirection: 'row', gap: 30, marginTop: 20 },
  position: { flex: 1 },
  shown: { gap: 12 },
  caption: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  button: { height: 60, marginTop: 35 },
});
