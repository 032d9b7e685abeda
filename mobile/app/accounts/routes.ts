import type { ScreenTable } from '../core/navigation/routeParams';

export const accountScreens: ScreenTable = {};
