import type { ScreenTable } from '../core/navigation/routeParams';

export const productScreens: ScreenTable = {};
