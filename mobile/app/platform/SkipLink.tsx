import type { SkipLinkComponent } from './SkipLink.types';

// A phone's screen reader finds the tabs by touch.
export const SkipLink: SkipLinkComponent = () => null;
