import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { promptToRateCookedRecipe, type RecipeRecord } from '../../core/actions/recipeActions';
import { getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import { openSheetAbove, useSheet } from '../../core/sheets';
import { TEXT_SOFT } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import { isIphoneX } from '../../platform/settings/deviceFacts';
import type { StoredPurchase } from '../../products/purchaseRecord';
import { FreshnessLists, remainingIn, useFreshnessLists } from './FreshnessLists';
import { UpdateExpirationDatesModal } from './UpdateExpirationDatesModal';

type Props = {
  purchases?: readonly StoredPurchase[];
  lastUpdated?: string | null;
  /** The recipe that the user has just cooked. */
  recipe?: RecipeRecord;
  loading?: boolean;
  /** Set when the purchases could not be read. */
  onTryAgain?: () => void;
};

/**
 * The "Update Your Pantry" sheet. It lists purchases that may have been used up, so that the user
 * can correct them.
 */
export function PromptUpdatePantry({ purchases, lastUpdated, recipe, loading, onTryAgain }: Props) {
  const { closeSheet } = useSheet();
  const dispatch = useDispatch();
  const lists = useFreshnessLists(loading ? undefined : purchases);

  const onClose = () => {
    const { rateApp, updateExpirationDate } = getCurrentOnboardingStatus();
    if (recipe) {
      const rateFirst = { analyticsAction: 'PROMPT_UPDATE_PANTRY', closeModal: true };
      dispatch(
        rateApp ? promptToRateCookedRecipe({ recipe }) : startOnboardingStep('RATE_APP', rateFirst),
      );
      return;
    }
    const expired = lists.filter(({ title }) => title === 'Expired').flatMap(remainingIn);
    if (updateExpirationDate || expired.length < 2) {
      closeSheet();
      return;
    }
    openSheetAbove(<UpdateExpirationDatesModal expiredPurchasesCount={expired.length} />);
  };

  const renderBody = () => {
    if (loading) return <Loading />;
    if (onTryAgain) return <TryAgain onPress={onTryAgain} />;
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
    return <FreshnessLists lists={lists} />;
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
            <ThemeButton onPress={onClose} text="Done updating my pantry" wide />
          </LinearGradient>
        )}
      </View>
    </View>
  );
}

PromptUpdatePantry.displayName = 'PromptUpdatePantry';

const styles = StyleSheet.create({
  screen: { ...COLUMN, flex: 1 },
  band: { flex: 0.15 },
  sheet: {
    backgroundColor: 'white',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    flex: 1,
    overflow: 'hidden',
  },
  header: { alignItems: 'center', gap: 5, paddingBottom: 12, paddingTop: 22 },
  title: TEXTS.title,
  subtitle: TEXTS.note,
  empty: { alignItems: 'center', flex: 1, gap: 15, justifyContent: 'center', paddingBottom: 100 },
  emptyIcon: { height: 80, width: 80 },
  emptyText: { ...TEXTS.name, color: TEXT_SOFT },
  footer: {
    bottom: 0,
    height: isIphoneX ? 120 : 100,
    justifyContent: 'center',
    left: 0,
    paddingHorizontal: 20,
    position: 'absolute',
    right: 0,
  },
});
