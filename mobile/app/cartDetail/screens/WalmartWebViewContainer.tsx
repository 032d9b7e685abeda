import { useState } from 'react';
import { logError } from '../../core/logging/log';
import { getUserStoreCredentials } from '../../core/storage/records';
import { knownUser } from '../../core/user/currentUser';
import { delay } from '../../core/utils/delay';
import { isOriginOf } from '../../core/utils/pageScripts';
import type { PageMessage } from '../../platform/controls/WebPage.types';
import { settings } from '../../platform/settings/settings';
import { TransferByBackEnd } from '../transfer/TransferByBackEnd';
import { type TransferProps, transferOf } from '../transfer/transferOf';
import { LOCATION_CHANGED, walmartPageScript } from '../transfer/walmartPageScript';

const LONGEST_WAIT_MS = 10_000;

const { Walmart: SITE } = settings.storeSites;

/** Without an account at Walmart, the user has no cart there whose branch could be set. */
async function hasSignedIn(storeId: string) {
  const credentials = await getUserStoreCredentials(knownUser()?.id ?? '', storeId).catch(logError);
  return !!credentials?.email && !!credentials.password;
}

/** While the back end transfers the cart, a script in Walmart's page sets its branch. */
function WalmartTransfer(screen: TransferProps) {
  const { cart } = screen;
  const [script, setScript] = useState<string | undefined>(() => walmartPageScript(cart));
  const [locationChange] = useState(() => Promise.withResolvers<void>());

  function onMessage({ nativeEvent: { data, origin } }: PageMessage) {
    if (data !== LOCATION_CHANGED || !isOriginOf(SITE, origin)) return;
    setScript(undefined);
    locationChange.resolve();
  }

  async function locationChanged() {
    if (await hasSignedIn(cart.store.id)) {
      await Promise.race([locationChange.promise, delay(LONGEST_WAIT_MS)]);
    }
    setScript(undefined);
  }

  return (
    <TransferByBackEnd
      {...screen}
      appName="Walmart"
      injectedScript={script}
      onMessage={onMessage}
      pageReady={locationChanged}
      siteName="walmart.com"
      url={`${SITE}/grocery`}
    />
  );
}

export default transferOf(WalmartTransfer);
