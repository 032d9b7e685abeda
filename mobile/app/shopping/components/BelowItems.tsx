import type { ComponentProps } from 'react';
import { useDispatch } from 'react-redux';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { SpendSummaryContainer } from '../../invoices/spending/SpendSummaryContainer';
import { hideCheckedSlItems } from '../../shoppingList/shoppingState';
import { DoneShopping } from './DoneShopping';
import { InviteMorePeopleCard } from './InviteMorePeopleCard';
import { RecommendedIngredientsContainer } from './RecommendedIngredientsContainer';
import { ShoppingListAdContainer } from './ShoppingListAdContainer';

// A constant element, which React doesn't render again when an item is ticked.
const SUGGESTIONS_AND_SPENDING = (
  <>
    <ShoppingListAdContainer bottomBorder />
    <RecommendedIngredientsContainer />
    <SpendSummaryContainer />
  </>
);

type Props = ComponentProps<typeof DoneShopping> & {
  /** Checked items can be hidden, so that no row is left. */
  hasRows: boolean;
};

/** What stands below the items: the end of a trip, and then what else there is to buy. */
export function BelowItems({ hasRows, ...trip }: Props) {
  const dispatch = useDispatch();
  const hasChecked = trip.count > 0;
  return (
    <>
      {!hasRows && hasChecked && (
        <ThemeButtonText onPress={() => dispatch(hideCheckedSlItems())} text="Show checked items" />
      )}
      {hasChecked ? <DoneShopping {...trip} /> : <InviteMorePeopleCard />}
      {SUGGESTIONS_AND_SPENDING}
    </>
  );
}
