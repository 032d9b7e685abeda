import type { ScreenTable } from '../core/navigation/routeParams';

export const planTemplateScreens = {
  TemplatePlanListContainer: () => import('./screens/TemplatePlanListContainer'),
  TemplatePlanDetailContainer: () => import('./screens/TemplatePlanDetailContainer'),
  DietQuestionsContainer: () => import('./screens/DietQuestionsContainer'),
  EditPlanMetaContainer: () => import('./screens/EditPlanMetaContainer'),
} satisfies ScreenTable;
