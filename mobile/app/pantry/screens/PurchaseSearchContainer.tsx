import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import {
  setPurchasesListRef,
  setPurchasesListYOffset,
} from '../../components/lists/ListScrollRegistry';
import { TourFab } from '../../components/tours/TourFab';
import { InStepsAtStart, useHasAppeared } from '../../components/waiting/AfterFirstFrame';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { RECEIPT_SCANNER_TOOLTIP } from '../../core/store/slices/tooltip';
import type { RootState } from '../../core/store/state';
import { makeInert } from '../../platform/keysAndFocus/makeInert';
import { ReviewNewPurchasesBadge } from '../../stores/components/ReviewNewPurchasesBadge';
import { StoreConnectionStatusBadge } from '../../stores/components/StoreConnectionStatusBadge';
import { PantryHeaderButtons } from '../components/PantryHeaderButtons';
import { PantrySearch } from '../components/PantrySearch';
import { PurchaseListContainer } from '../components/PurchaseListContainer';
import { SelectProductsIntroModal } from '../components/SelectProductsIntroModal';
import { usePantryActions } from '../usePantryActions';

const LIST_HEADER = (
  <>
    <StoreConnectionStatusBadge />
    <ReviewNewPurchasesBadge />
  </>
);

/** The pantry tab: shows the household's food, and all ways to add more. */
export default function PurchaseSearchContainer({
  navigation,
}: ScreenProps<'PurchaseSearchContainer'>) {
  const [isSearching, setSearching] = useState(false);
  const hasAppeared = useHasAppeared();
  // The onboarding flows decide this.
  const isAskedToSetUp = useSelector(
    ({ onboardingProps }: RootState) => onboardingProps.selectProductsIntroModalVisible,
  );
  const { search, openCategory, addNewCategory, openWaysToAdd, openOptions } =
    usePantryActions(navigation);

  return (
    <InStepsAtStart>
      <View style={styles.screen}>
        <View
          aria-hidden={isAskedToSetUp}
          ref={view => makeInert(view, isAskedToSetUp)}
          style={styles.screen}
        >
          <PantrySearch
            onSearching={setSearching}
            ref={search}
            rightButtons={
              <PantryHeaderButtons onOptions={openOptions} optionsLabel="Pantry options" />
            }
          >
            {hasAppeared && (
              <PurchaseListContainer
                addNewCategory={addNewCategory}
                getRef={setPurchasesListRef}
                ListHeaderComponent={LIST_HEADER}
                onOpenCategory={openCategory}
                onScroll={setPurchasesListYOffset}
              />
            )}
          </PantrySearch>
          <TourFab
            accessibilityLabel="Add to pantry"
            onPress={openWaysToAdd}
            tourId="ADD_PURCHASES_FAB"
            tourText="Tap here to add products to your Pantry."
            // Hidden while searching, because it would cover the buttons of the results.
            {...(!isSearching && {
              tooltipId: RECEIPT_SCANNER_TOOLTIP,
              tooltipTutorialMinSessions: 3,
              tooltipTutorialText:
                'Try the new receipt scanner to import an entire receipt at once!',
            })}
          />
        </View>
        {isAskedToSetUp && <SelectProductsIntroModal />}
      </View>
    </InStepsAtStart>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
});
