import type { OpenMailLink } from './openMailLink.types';

// The toolkit opens a tab for the message, and many browsers leave it behind empty.
export const openMailLink: OpenMailLink = async link => window.location.assign(link);
