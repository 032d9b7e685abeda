import { useState } from 'react';
import { send } from '../core/graphql/send';
import { logError } from '../core/logging/log';
import { saveInOrder } from '../core/session/savesInOrder';
import { FAVORITE_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { useFavoritePlan } from '../plans/catalog/usePlans';
import { triggerHapticFeedback } from '../platform/screen/haptics';

/**
 * Returns whether the user has saved the plan, and the function that changes it. The change shows
 * at once, and is reverted when saving fails.
 */
export function useSavedMark(planId: string, options: { skip: boolean }) {
  const { data, refetch } = useFavoritePlan(planId, options);
  const [latest, setLatest] = useState<{ isSaved: boolean }>();
  const isSaved = latest?.isSaved ?? !!data?.favoritePlan;

  const toggle = async () => {
    triggerHapticFeedback();
    const choice = { isSaved: !isSaved };
    setLatest(choice);
    await saveInOrder([`mark of plan ${planId}`], () =>
      send(FAVORITE_PLAN_MUTATION, { planId }, () => true),
    );
    await refetch().catch(logError);
    setLatest(newest => (newest === choice ? undefined : newest));
  };
  return { isKnown: !!data, isSaved, toggle };
}
