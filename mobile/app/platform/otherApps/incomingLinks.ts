import { clearSharedPayloads, getSharedPayloads } from 'expo-sharing';
import { Linking } from 'react-native';
import type { Incoming, IncomingLinks } from './incomingLinks.types';

// The system opens this address after something was shared. The shared text itself must be read
// separately.
const SOMETHING_SHARED = '://expo-sharing';

function takeSharedText(): Incoming | undefined {
  const shared = getSharedPayloads().find(({ shareType }) => ['text', 'url'].includes(shareType));
  clearSharedPayloads();
  return shared?.value ? { kind: 'sharedText', text: shared.value } : undefined;
}

const read = (address: string): Incoming | undefined =>
  address.includes(SOMETHING_SHARED) ? takeSharedText() : { kind: 'link', text: address };

export const incomingLinks: IncomingLinks = {
  getLaunch: async () => {
    const address = await Linking.getInitialURL();
    // Android doesn't report the address if it has ended the application since its last use.
    return address ? read(address) : takeSharedText();
  },
  onArrival: listener => {
    const subscription = Linking.addEventListener('url', ({ url }) => {
      const incoming = read(url);
      if (incoming) listener(incoming);
    });
    return () => subscription.remove();
  },
};
