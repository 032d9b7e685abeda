import { useEffect, useState } from 'react';
import { useSheet } from '../../core/sheets';
import { usePlan } from '../../plans/catalog/usePlans';
import { getPlanContainerRef } from '../../plans/planContainerRef';
import { type IntroPage, PagedIntro } from './PagedIntro';

const READY: IntroPage = {
  title: 'Your Plan is Ready!',
  picture: require('../../../assets/icons/plan/plan-clean.png'),
  text: 'All the meals you selected are now on your current plan',
};

const PAGES: IntroPage[] = [
  {
    title: 'Customize Your Plan',
    picture: require('../../../assets/icons/plan/diet-large.png'),
    text: 'Add or remove items from your plan to make it work for you',
  },
  {
    title: 'Automatic Shopping List',
    picture: require('../../../assets/icons/plan/sync-sl-to-plan.png'),
    text: 'Editing your current plan instantly updates the shopping list',
  },
  {
    title: 'Get Your Groceries',
    picture: require('../../../assets/icons/plan/get-groceries.png'),
    text: 'Order all the groceries you need for curbside pickup or delivery',
  },
];

/** Explains to a user with a first plan what plans do automatically. */
export function PlanIntroModal() {
  const { closeSheet } = useSheet();
  const hasItems = !!usePlan().data?.plan?.planitemSet.edges.length;
  // The pages must not change while the user is reading them.
  const [pages] = useState(hasItems ? [READY, ...PAGES] : PAGES);

  useEffect(() => {
    if (hasItems) getPlanContainerRef()?.onViewCurrent();
    else getPlanContainerRef()?.onViewNext();
  }, [hasItems]);

  return <PagedIntro onEnd={closeSheet} pages={pages} />;
}
