import type { OnlyForShow } from './onlyForShow.types';

export const onlyForShow: OnlyForShow = (view, isOnlyForShow = true) => {
  if (view) (view as unknown as HTMLElement).inert = isOnlyForShow;
};
