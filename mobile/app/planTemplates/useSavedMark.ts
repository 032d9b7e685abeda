import { change, changeOfCache, defineChange } from '../core/data/change';
import { FAVORITE_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { FAVORITE_PLAN_QUERY } from '../plans/catalog/plansCatalog';
import { useFavoritePlan } from '../plans/catalog/usePlans';
import { triggerHapticFeedback } from '../platform/screen/haptics';

type Mark = { planId: string; isFavorite: boolean };

const shownMark = ({ planId, isFavorite }: Mark) =>
  changeOfCache(cache => {
    const favoritePlan = { __typename: 'UserFavoritePlanNode', id: `favorite ${planId}` };
    cache.writeQuery({
      query: FAVORITE_PLAN_QUERY,
      variables: { planId },
      data: { favoritePlan: isFavorite ? favoritePlan : null },
    });
  });

const FAVORITE_PLAN = defineChange<Mark>({
  name: 'favorite plan',
  isPersonal: () => true,
  recordIds: ({ planId }) => [`mark of plan ${planId}`],
  show: marks => marks.map(shownMark),
  async send(mark, post) {
    await post(FAVORITE_PLAN_MUTATION, mark);
    return {};
  },
});

/** Returns whether the user has saved the plan, and the function that changes it. */
export function useSavedMark(planId: string, options: { skip: boolean }) {
  const { data } = useFavoritePlan(planId, options);
  const isSaved = !!data?.favoritePlan;
  const toggle = () => {
    triggerHapticFeedback();
    change(FAVORITE_PLAN, { planId, isFavorite: !isSaved });
  };
  return { isKnown: !!data, isSaved, toggle };
}
