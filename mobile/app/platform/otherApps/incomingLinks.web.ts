import type { Incoming, IncomingLinks } from './incomingLinks.types';

// Browsers load the page again for each link, and can't share texts to it. To try both during
// development, dispatch this event on the window: new CustomEvent('linkarrived', { detail: { kind:
// 'sharedText', text } }).
const ARRIVED = 'linkarrived';

export const incomingLinks: IncomingLinks = {
  getLaunch: async () => {
    const { href, pathname, search } = window.location;
    if (!new URLSearchParams(search).has('link_type')) return undefined;
    // Removes the parameters, so that a reload doesn't open the link again.
    window.history.replaceState(window.history.state, '', pathname);
    return { kind: 'link', text: href };
  },
  onArrival: listener => {
    const onEvent = (event: Event) => listener((event as CustomEvent<Incoming>).detail);
    window.addEventListener(ARRIVED, onEvent);
    return () => window.removeEventListener(ARRIVED, onEvent);
  },
};
