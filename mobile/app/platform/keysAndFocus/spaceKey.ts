import type { OnSpaceKey } from './spaceKey.types';

export const onSpaceKey: OnSpaceKey = () => () => {};
