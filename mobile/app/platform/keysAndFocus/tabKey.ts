import type { IsPassingThrough } from './tabKey.types';

export const isPassingThrough: IsPassingThrough = () => false;
