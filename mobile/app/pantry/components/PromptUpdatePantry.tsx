import dayjs from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import { LinearGradient } from 'expo-linear-gradient';
import { useMemo, useState } from 'react';
import { Image, SectionList, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import Loading from '../../components/common/Loading';
import { openAbove } from '../../components/common/openAbove';
import { ThemeButton } from '../../components/common/ThemeButton';
import { closeModal } from '../../core/actions/modalActions';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { promptToRateCookedRecipe, type RecipeRecord } from '../../core/actions/recipeActions';
import { track } from '../../core/analytics/track';
import { getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import { ONBOARDING_STEPS } from '../../core/onboarding/onboardingSteps';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { getPurchaseExpirationStatusString } from '../../core/utils/format';
import { isIphoneX } from '../../platform/deviceFacts';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import { useCurrentPurchases } from '../catalog/useCurrentPurchase';
import { type WithUpdatePurchases, withUpdatePurchases } from '../catalog/withPurchaseChanges';
import { changePurchases } from '../changePurchases';
import { isInStock, type PurchaseRecord, USED_UP } from '../purchaseRecord';
import { refetchPantry } from '../refetchPantry';
import { ConfrimRemoveAllPurchasesModal } from './ConfrimRemoveAllPurchasesModal';
import EditPurchaseItemModal from './EditPurchaseItemModal';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';
import { UpdateExpirationDatesModal } from './UpdateExpirationDatesModal';

dayjs.extend(relativeTime);

const LISTS = [
  { title: 'Expired', color: WARNING_RED, holds: ['expired'] },
  { title: 'Warning', color: '#F6D600', holds: ['warning'] },
  { title: 'Good', color: THEME_GREEN, holds: ['good', 'frozen'] },
];

type Purchase = PurchaseRecord & { id: string };

type Props = WithUpdatePurchases & {
  purchases?: readonly Purchase[];
  lastUpdated?: string | null;
  /** What has just been cooked. */
  recipe?: RecipeRecord;
  loading?: boolean;
};

const NOTHING: readonly Purchase[] = [];
const idsOf = (purchases: readonly Purchase[]) => purchases.map(({ id }) => id);

/** The first purchases that arrive stay, each in the list where it began: rows don't jump about. */
function useLists({ purchases = NOTHING, loading }: Pick<Props, 'purchases' | 'loading'>) {
  const [first, setFirst] = useState(NOTHING);
  if (first.length === 0 && !loading && purchases.length > 0) setFirst(purchases);
  const current = useCurrentPurchases(first);
  return useMemo(() => {
    const statuses = first.map(node => getPurchaseExpirationStatusString({ node }));
    return LISTS.map(({ holds, ...list }) => ({
      ...list,
      data: current.filter((_, index) => holds.includes(statuses[index])),
    })).filter(({ data }) => data.length > 0);
  }, [first, current]);
}

/** "Update Your Pantry": what may have been used up, to be taken out or corrected. */
function PromptUpdatePantrySheet({
  purchases,
  lastUpdated,
  recipe,
  loading,
  updatePurchase,
}: Props) {
  const dispatch = useDispatch();
  const lists = useLists({ purchases, loading });

  const onOpenDetails = (purchase: Purchase) =>
    openAbove('EditPurchaseItemModal', close => (
      <EditPurchaseItemModal close={close} disableCategories disableNav purchase={purchase} />
    ));

  const removePurchases = async (list: readonly Purchase[]) => {
    const purchaseList = idsOf(list);
    const isSaved = await changePurchases({
      purchaseIds: purchaseList,
      change: USED_UP,
      save: () => updatePurchase({ purchaseList, status: 'Consumed' }),
    });
    if (!isSaved) return;
    for (const { product } of list) {
      track('PURCHASE_REMOVED', {
        product_id: product?.id,
        search_term: 'prompt_update_pantry',
        came_from: 'Prompt update pantry modal',
      });
    }
    refetchPantry();
  };

  const onRemoveAll = (list: readonly Purchase[], title: string) =>
    openAbove('confirmRemoveAllPurchasesModal', close => (
      <ConfrimRemoveAllPurchasesModal
        category={title.toLowerCase()}
        close={close}
        onContinue={() => removePurchases(list)}
        purchasesCount={list.filter(isInStock).length}
      />
    ));

  const onClose = () => {
    const { rateApp, updateExpirationDate } = getCurrentOnboardingStatus();
    if (recipe) {
      const rateFirst = { analyticsAction: 'PROMPT_UPDATE_PANTRY', closeModal: true };
      dispatch(
        rateApp
          ? promptToRateCookedRecipe({ recipe })
          : startOnboardingStep(ONBOARDING_STEPS.RATE_APP, rateFirst),
      );
      return;
    }
    const expired = lists.find(({ title }) => title === 'Expired')?.data.filter(isInStock) ?? [];
    if (updateExpirationDate || expired.length < 2) {
      dispatch(closeModal());
      return;
    }
    openAbove('UpdateExpirationDatesModal', close => (
      <UpdateExpirationDatesModal close={close} expiredPurchasesCount={expired.length} />
    ));
  };

  const renderBody = () => {
    if (loading) return <Loading />;
    if (lists.length === 0) {
      return (
        <View style={styles.empty}>
          <Image
            resizeMode="contain"
            source={require('../../../assets/icons/products/pantry-thin.png')}
            style={styles.emptyIcon}
          />
          <Text style={styles.emptyText}>
            {`No more items ${recipe ? 'from this recipe ' : ''}to remove`}
          </Text>
        </View>
      );
    }
    return (
      <SectionList
        contentContainerStyle={styles.lists}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <PurchaseRowWithQuantity
            addToShoppingList
            additionalCircleStyle={styles.circle}
            additionalDeleteButton={false}
            deleteTextButton
            expirationText
            forceNavToProductDetail
            largeImageFile={item.product?.largeImageFile}
            navToProductDetail={({ node }) => onOpenDetails(node)}
            productName={item.product?.productName}
            purchase={{ node: item }}
          />
        )}
        renderSectionHeader={({ section: { title, color, data } }) => (
          <View style={styles.listHeader}>
            <View style={[styles.count, { backgroundColor: color }]}>
              <Text style={styles.countText}>{data.length}</Text>
            </View>
            <Text style={styles.listTitle}>{title}</Text>
            {data.some(isInStock) && (
              <TouchableOpacity
                accessibilityRole="button"
                hitSlop={12}
                onPress={() => onRemoveAll(data, title)}
              >
                <Text style={styles.removeAll}>REMOVE ALL</Text>
              </TouchableOpacity>
            )}
          </View>
        )}
        sections={lists}
        stickySectionHeadersEnabled={false}
      />
    );
  };

  return (
    <View style={styles.screen}>
      <View style={styles.band} />
      <View style={styles.sheet}>
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            Update Your Pantry
          </Text>
          {!!lastUpdated && (
            <Text style={styles.subtitle}>Last item removed {dayjs(lastUpdated).fromNow()}</Text>
          )}
        </View>
        {renderBody()}
        {!loading && (
          <LinearGradient
            colors={['rgba(255, 255, 255, 0.05)', 'white', 'white']}
            locations={[0, 0.5, 1]}
            pointerEvents="box-none"
            style={styles.footer}
          >
            <ThemeButton onPress={onClose} style={styles.done} text="Done updating my pantry" />
          </LinearGradient>
        )}
      </View>
    </View>
  );
}

export const PromptUpdatePantry = Object.assign(withUpdatePurchases(PromptUpdatePantrySheet), {
  displayName: 'PromptUpdatePantry',
});

const styles = StyleSheet.create({
  screen: { alignSelf: 'center', flex: 1, maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
  band: { flex: 0.15 },
  sheet: {
    backgroundColor: 'white',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    flex: 1,
    overflow: 'hidden',
  },
  header: { alignItems: 'center', gap: 5, paddingBottom: 12, paddingTop: 22 },
  title: { color: '#333', fontFamily: 'Lato-Black', fontSize: 20 },
  subtitle: { color: '#667085', fontFamily: 'Lato', fontSize: 14 },
  lists: { paddingBottom: 120 },
  listHeader: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    paddingBottom: 5,
    paddingHorizontal: 15,
    paddingTop: 20,
  },
  count: {
    alignItems: 'center',
    borderRadius: 12,
    height: 24,
    justifyContent: 'center',
    width: 24,
  },
  countText: { color: 'white', fontFamily: 'Lato-Black', fontSize: 11 },
  listTitle: { color: '#333', flex: 1, fontFamily: 'Lato-Black', fontSize: 17 },
  removeAll: { color: THEME_GREEN, fontFamily: 'Lato-Black', fontSize: 12 },
  circle: { left: 60 },
  empty: { alignItems: 'center', flex: 1, gap: 15, justifyContent: 'center', paddingBottom: 100 },
  emptyIcon: { height: 80, width: 80 },
  emptyText: { color: '#667085', fontFamily: 'Lato-Bold', fontSize: 16 },
  footer: {
    bottom: 0,
    height: isIphoneX ? 120 : 100,
    justifyContent: 'center',
    left: 0,
    paddingHorizontal: 20,
    position: 'absolute',
    right: 0,
  },
  done: { flexGrow: 0, width: '100%' },
});
