import type { OnlyForShow } from './onlyForShow.types';

/** The phone leaves out what is hidden from its screen reader. */
export const onlyForShow: OnlyForShow = () => {};
