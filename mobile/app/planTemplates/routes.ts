import type { ScreenTable } from '../core/navigation/routeParams';

export const planTemplateScreens: ScreenTable = {
  TemplatePlanListContainer: () => import('./screens/TemplatePlanListContainer'),
  TemplatePlanDetailContainer: () => import('./screens/TemplatePlanDetailContainer'),
  DietQuestionsContainer: () => import('./screens/DietQuestionsContainer'),
  EditPlanMetaContainer: () => import('./screens/EditPlanMetaContainer'),
};
