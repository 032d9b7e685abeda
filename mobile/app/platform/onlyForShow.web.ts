import type { OnlyForShow } from './onlyForShow.types';

export const onlyForShow: OnlyForShow = view => {
  if (view) (view as unknown as HTMLElement).inert = true;
};
