import type { MakeInert } from './makeInert.types';

export const makeInert: MakeInert = (view, isInert = true) => {
  if (view) (view as unknown as HTMLElement).inert = isInert;
};
