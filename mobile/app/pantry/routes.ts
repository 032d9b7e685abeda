import type { ScreenTable } from '../core/navigation/routeParams';

export const pantryScreens: ScreenTable = {};
