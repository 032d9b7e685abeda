import type { EnterScreen } from './enterScreen.types';

/** Screen readers on phones find new screens by themselves. */
export const enterScreen: EnterScreen = () => {};
