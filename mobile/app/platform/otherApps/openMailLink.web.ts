import type { OpenMailLink } from './openMailLink.types';

// React Native Web would open a new tab, which many browsers leave empty.
export const openMailLink: OpenMailLink = async link => window.location.assign(link);
