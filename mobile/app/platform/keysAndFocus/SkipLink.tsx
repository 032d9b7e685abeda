import type { SkipLinkComponent } from './SkipLink.types';

// Phones don't need this link, because their users find the tabs by touch.
export const SkipLink: SkipLinkComponent = () => null;
