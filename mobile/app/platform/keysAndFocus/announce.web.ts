import type { Announce } from './announce.types';

export const announce: Announce = () => {};
