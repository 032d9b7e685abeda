import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { openSheetAbove } from '../../core/sheets';
import { EditPurchaseItemModal } from '../../pantry/components/EditPurchaseItemModal';
import type { MatchedPurchase } from '../recipeLine';
import { PantryMatchesModal } from './PantryMatchesModal';

type Props = {
  ingredient: { coreIngredientId?: string; ingredientName: string };
  purchase?: MatchedPurchase;
  /** The purchase that the user has selected but not confirmed yet. */
  candidate?: MatchedPurchase;
  /** Resolves to false after a connection error, so that the user can confirm again. */
  swap: (chosen: MatchedPurchase) => Promise<boolean>;
  clearCandidate: () => void;
  refetchMatches: () => unknown;
};

/**
 * Buttons that confirm or open the selected purchase. While none is selected, a button searches the
 * pantry.
 */
export function SwapButtons({ ingredient, purchase, candidate, swap, ...props }: Props) {
  const confirm = useOneAtATime(async () => {
    if (candidate && (await swap(candidate))) props.clearCandidate();
  });

  if (!candidate) {
    const searchPantry = () =>
      openSheetAbove(<PantryMatchesModal {...ingredient} onSwap={swap} purchase={purchase} />);
    return <ThemeButtonOutline onPress={searchPantry} text="Search Pantry" wide />;
  }

  const openEditor = () =>
    openSheetAbove(
      <EditPurchaseItemModal
        onSaved={() => {
          props.refetchMatches();
          props.clearCandidate();
        }}
        purchase={candidate}
      />,
    );
  return (
    <>
      <ThemeButton onPress={confirm} text="Confirm Swap" wide />
      <ThemeButtonOutline onPress={openEditor} text="View Pantry Item" wide />
    </>
  );
}
