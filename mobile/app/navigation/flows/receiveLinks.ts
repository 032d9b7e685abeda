import type { UnknownAction } from 'redux';
import { receivedHouseholdInvitation } from '../../core/actions/householdInvitationActions';
import {
  clickedDynamicLink,
  openFirstStepLink,
  openImportRecipeLink,
  openNotificationLink,
  openPlanTemplateLink,
  openProductLink,
  openRecipeLink,
  receivedResetPassword,
} from '../../core/actions/linkActions';
import { logError } from '../../core/logging/log';
import { isChecklistStep } from '../../core/onboarding/checklistItems';
import { appStore } from '../../core/store/appStore';
import { showFailure } from '../../core/toast/failures';
import { addressIn } from '../../core/utils/webAddress';
import { incomingLinks } from '../../platform/otherApps/incomingLinks';
import type { Incoming } from '../../platform/otherApps/incomingLinks.types';
import { settings } from '../../platform/settings/settings';
import { closeOptionsSheet } from './closeOptionsSheet';

// This link only wakes the application up. The shared text itself arrives separately.
const SHARE_WAKE_UP = 'LarderixShare';

/** The launch and the running application can both report the same link within this time. */
const SAME_ARRIVAL_MS = 5000;

type Link = {
  /** The link's address after all redirects. */
  address: string;
  /** The parameters of the original link, because redirects may drop them. */
  received: URLSearchParams;
};

const hostOf = (address = '') => (URL.canParse(address) ? new URL(address).host : undefined);

/**
 * Whether a link belongs to the application's own service. Other sites must not trigger actions.
 */
const isOwn = (address?: string) =>
  [settings.websiteUrl, settings.apiLocation].map(hostOf).includes(hostOf(address) ?? '');

async function getDecodedURL(address: string): Promise<Link> {
  const { searchParams: received } = new URL(address);
  if (received.has('link_type')) return { address, received };
  const { url } = await fetch(address.split('?')[0]);
  return { address: url, received };
}

/**
 * Returns the action for the link's `link_type`, or nothing when the type is unknown or an id is
 * missing.
 */
function actionOf({ address, received }: Link, initial: boolean) {
  const query = new URL(address).searchParams;
  const read = (name: string) => query.get(name) || undefined;
  const household = read('household');
  const recipeId = read('recipe_id');
  const productId = read('product_id');
  const planId = read('plan_id');
  const step = read('step') ?? '';
  const title = read('title');

  switch (read('link_type')) {
    case 'household_invitation':
      return household && receivedHouseholdInvitation(household);
    case 'reset_password':
      return receivedResetPassword({
        token: read('token'),
        uid: read('uid'),
        initialLink: initial,
      });
    case 'recipe_detail':
      return (
        recipeId &&
        openRecipeLink({
          recipeId,
          title,
          publisher: read('publisher'),
          initial,
          cooked: Boolean(received.get('cooked')),
        })
      );
    case 'product':
      return productId && openProductLink({ productId, key: read('key'), title, initial });
    case 'template_plan':
      return planId && openPlanTemplateLink({ planId, key: read('key') });
    case 'notification':
      return openNotificationLink({ notification: Object.fromEntries(query), initial });
    case 'first_step':
      return isChecklistStep(step) && openFirstStepLink({ step, initial });
  }
}

async function openScreen(action: UnknownAction, initial: boolean) {
  // At the start of the application, an open sheet may be the one for signing in, so it stays.
  if (initial || (await closeOptionsSheet())) appStore.dispatch(action);
}

async function openLink(link: Link, initial: boolean) {
  appStore.dispatch(clickedDynamicLink({ rawUrl: link.address }));
  const action = actionOf(link, initial);
  if (action) await openScreen(action, initial);
}

async function openIncoming({ kind, text }: Incoming, initial: boolean) {
  // Shared text is often a whole message that contains an address. Other incoming texts without a
  // web address, such as the answer of a sign-in, are handled elsewhere.
  const address = addressIn(text);
  const isShared = kind === 'sharedText';
  const mayBeOwn = !isShared || isOwn(address) || text.includes(settings.webDomainMarker);
  if (mayBeOwn && text.includes(SHARE_WAKE_UP)) return;
  const link = mayBeOwn && address && (await getDecodedURL(address));
  if (link && isOwn(link.address)) await openLink(link, initial);
  else if (isShared) await openScreen(openImportRecipeLink({ url: text }), initial);
}

/**
 * Turns links and shared texts from other applications into actions. The returned function stops
 * that.
 */
export function receiveLinks() {
  let last: (Incoming & { initial: boolean; at: number }) | undefined;

  const receive = async (incoming: Incoming, initial: boolean) => {
    const at = Date.now();
    const isRepeat =
      last?.text === incoming.text && last.initial !== initial && at - last.at < SAME_ARRIVAL_MS;
    last = isRepeat ? undefined : { ...incoming, initial, at };
    if (isRepeat) return;
    // Without a connection, nobody knows where a short link leads.
    await openIncoming(incoming, initial).catch(showFailure);
  };

  incomingLinks
    .getLaunch()
    .then(launch => launch && receive(launch, true))
    .catch(logError);
  return incomingLinks.onArrival(incoming => receive(incoming, false));
}
