import type { Incoming, IncomingLinks } from './incomingLinks.types';

// A page is loaded anew for each link, and nothing can be shared to it. An event of this name on the
// window stands in for both, so that what they lead to can be tried:
// new CustomEvent('linkarrived', { detail: { kind: 'sharedText', text } }).
const ARRIVED = 'linkarrived';

export const incomingLinks: IncomingLinks = {
  getLaunch: async () => {
    const { href, pathname, search } = window.location;
    if (!new URLSearchParams(search).has('link_type')) return undefined;
    // Otherwise every reload would open the link again.
    window.history.replaceState(window.history.state, '', pathname);
    return { kind: 'link', text: href };
  },
  onArrival: listener => {
    const onEvent = (event: Event) => listener((event as CustomEvent<Incoming>).detail);
    window.addEventListener(ARRIVED, onEvent);
    return () => window.removeEventListener(ARRIVED, onEvent);
  },
};
