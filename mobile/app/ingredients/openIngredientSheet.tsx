import type { ComponentProps } from 'react';
import { loadLater } from '../components/common/loadLater';
import { closeModal, openOptionsModal } from '../core/actions/modalActions';
import { NavigationService } from '../core/navigation/navigationService';
import { appStore } from '../core/store/appStore';
import type { RecipeIngredientModalContainer as Sheet } from './components/RecipeIngredientModalContainer';
import { WaitingSheet } from './components/WaitingSheet';
import type { MatchedPurchase } from './recipeLine';

const closeSheet = () => appStore.dispatch(closeModal());

const RecipeIngredientModalContainer = Object.assign(
  loadLater(
    async () => {
      const { RecipeIngredientModalContainer: Loaded } = await import(
        './components/RecipeIngredientModalContainer'
      );
      return { default: Loaded };
    },
    () => <WaitingSheet onPressOutside={closeSheet} />,
  ),
  { displayName: 'RecipeIngredientModalContainer' },
);

/** Opens all that can be done about one line of a recipe. */
export const openIngredientSheet = (line: ComponentProps<typeof Sheet>) =>
  appStore.dispatch(openOptionsModal({ content: <RecipeIngredientModalContainer {...line} /> }));

export function openProductOf({ product, ...purchase }: MatchedPurchase) {
  if (!product) return;
  const status = purchase.status ?? undefined;
  NavigationService.navigate('ProductContainer', { node: { ...purchase, status, product } });
}
