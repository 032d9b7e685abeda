import { useState } from 'react';
import { type ModalOption, OptionsSheet } from '../../components/sheets/OptionsSheet';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { closeSheet, openSheet } from '../../core/sheets';
import { usePlanCategories } from '../../plans/catalog/usePlans';
import { PlanNoteModal } from './PlanNoteModal';

const goTo = (open: () => void) => () => {
  open();
  closeSheet();
};

/** Lists the ways to add something to a plan. Here, the plan's categories are called courses. */
export function PlanOtherCategoriesModal() {
  const [showsCourses, setShowsCourses] = useState(false);
  const courses = usePlanCategories().data?.planCategories.edges;

  const choices: ModalOption[] = [
    {
      title: 'Template Plans',
      icon: require('../../../assets/icons/tabBar/plan.png'),
      iconStyle: { height: 21, width: 21 },
      func: goTo(() => NavigationService.navigate('TemplatePlanListContainer')),
    },
    {
      title: 'Recipes',
      icon: require('../../../assets/icons/tabBar/cook-cutlery-black.png'),
      func: goTo(() =>
        NavigationService.navigate('PlanRecipesSearchContainer', { hideTabNav: true }),
      ),
    },
    {
      title: 'Products',
      icon: require('../../../assets/icons/tabBar/pantry-black.png'),
      func: goTo(() =>
        NavigationService.navigate('PlanProductsSearchContainer', { hideTabNav: true }),
      ),
    },
    {
      title: 'Note',
      icon: require('../../../assets/icons/edit.png'),
      func: () => openSheet(<PlanNoteModal />),
    },
    {
      title: 'Courses',
      icon: require('../../../assets/icons/categories.png'),
      func: () => setShowsCourses(true),
    },
  ];
  const courseChoices = (courses ?? [])
    .toSorted((one, other) => one.node.position - other.node.position)
    .map(({ node: { id, name } }) => ({
      title: name,
      func: goTo(() =>
        NavigationService.navigate('PlanCategoryCollectionListContainer', {
          planCategoryId: id,
          planCategoryName: name,
          hideTabNav: true,
        }),
      ),
    }));
  return (
    <OptionsSheet
      key={`${showsCourses}`}
      loading={showsCourses && !courses}
      onChoose={choice => {
        track('OPEN_ADD_TO_PLAN_CATEGORY', { category_name: choice.title });
        choice.func();
      }}
      onPressOutside={closeSheet}
      options={showsCourses ? courseChoices : choices}
      title={showsCourses ? 'Courses' : 'Add To Plan'}
    />
  );
}
PlanOtherCategoriesModal.displayName = 'PlanOtherCategoriesModal';
