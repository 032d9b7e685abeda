import {
  CLICKED_DYNAMIC_LINK,
  CLOSE_MODAL,
  HANDLE_IMPORT_RECIPE_LINK,
  HANDLE_NOTIFICATION_LINK,
  HANDLE_PRODUCT_LINK,
  HANDLE_RECIPE_LINK,
} from '../../core/actions/actionTypes';
import { RECEIVED_HOUSEHOLD_INVIATION } from '../../core/actions/householdInvitationActions';
import { openOptionsModal } from '../../core/actions/modalActions';
import { appStore } from '../../core/store/appStore';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { incomingLinks } from '../../platform/otherApps/incomingLinks';
import type { Incoming } from '../../platform/otherApps/incomingLinks.types';
import { settings } from '../../platform/settings/settings';
import { receiveLinks } from './receiveLinks';

const HOME = settings.websiteUrl;
const PRODUCT = `${HOME}/?link_type=product&product_id=7&title=Milk`;
const STOLEN = 'https://larderix.evil.example/links/1';
const REDIRECTS: Record<string, string> = {
  [`${HOME}/links/milk`]: PRODUCT,
  [`${HOME}/links/pie`]: `${HOME}/?link_type=recipe_detail&recipe_id=3&title=Pie&publisher=Ann`,
  'https://larderix.link/milk': PRODUCT,
  'https://larderix.link/join': `${HOME}/?link_type=household_invitation&household=99`,
  [STOLEN]: 'https://evil.example/?link_type=recipe_detail&recipe_id=3',
};

const launch = jest.spyOn(incomingLinks, 'getLaunch');
const dispatch = jest.spyOn(appStore, 'dispatch');
let arrive: (incoming: Incoming) => void;
let store: ReturnType<typeof startFlow>;

beforeEach(() => {
  store = startFlow(function* () {});
  launch.mockReset().mockResolvedValue(undefined);
  dispatch.mockReset();
  jest.spyOn(incomingLinks, 'onArrival').mockImplementation(listener => {
    arrive = listener;
    return () => {};
  });
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async address => ({ url: REDIRECTS[String(address)] }) as Response);
});

const link = (text: string): Incoming => ({ kind: 'link', text });
const shared = (text: string): Incoming => ({ kind: 'sharedText', text });
const dispatched = () => dispatch.mock.calls.map(([action]) => action);
const clicked = (address: string) => ({
  type: 'CLICKED_DYNAMIC_LINK',
  payload: { rawUrl: address },
});

test.each<[string, Incoming, object[]]>([
  [
    'a short link',
    link(`${HOME}/links/pie?cooked=yes`),
    [
      clicked(REDIRECTS[`${HOME}/links/pie`]),
      {
        type: HANDLE_RECIPE_LINK,
        payload: { recipeId: '3', title: 'Pie', publisher: 'Ann', initial: false, cooked: true },
      },
    ],
  ],
  [
    'a link in a mail about an order',
    link(`${HOME}/?link_type=notification&type=PURCHASES_DOWNLOADED&invoice_id=7`),
    [
      clicked(`${HOME}/?link_type=notification&type=PURCHASES_DOWNLOADED&invoice_id=7`),
      {
        type: HANDLE_NOTIFICATION_LINK,
        payload: {
          notification: {
            link_type: 'notification',
            type: 'PURCHASES_DOWNLOADED',
            invoice_id: '7',
          },
          initial: false,
        },
      },
    ],
  ],
  [
    'a link that says nothing',
    link(`${HOME}/?link_type=birthday`),
    [clicked(`${HOME}/?link_type=birthday`)],
  ],
  [
    'an own link as shared text',
    shared('https://larderix.link/join'),
    [
      clicked(REDIRECTS['https://larderix.link/join']),
      { type: RECEIVED_HOUSEHOLD_INVIATION, payload: '99' },
    ],
  ],
  [
    'an own link in a shared message',
    shared('I found this product on Larderix! https://larderix.link/milk'),
    [
      clicked(PRODUCT),
      { type: HANDLE_PRODUCT_LINK, payload: { productId: '7', title: 'Milk', initial: false } },
    ],
  ],
  [
    'a shared recipe',
    shared('https://cooking.example/pie'),
    [{ type: HANDLE_IMPORT_RECIPE_LINK, payload: { url: 'https://cooking.example/pie' } }],
  ],
  [
    "a stranger's page that looks like an own link",
    shared(STOLEN),
    [{ type: HANDLE_IMPORT_RECIPE_LINK, payload: { url: STOLEN } }],
  ],
  ["a stranger's link", link(STOLEN), []],
  ['the answer of a log-in', link('fb123://authorize?code=x'), []],
  ['the wake-up of the share extension', link('LarderixShare://dataUrl=x'), []],
])('%s', async (_, incoming, actions) => {
  receiveLinks();
  arrive(incoming);
  await settled();
  expect(dispatched()).toEqual(actions);
});

test('without a connection, the user is told that a short link can’t be opened', async () => {
  const told = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  receiveLinks();
  arrive(link(`${HOME}/links/pie`));
  await settled();
  expect(told).toHaveBeenCalledTimes(1);
});

test('a link that is reported twice opens once, but can be opened again later', async () => {
  launch.mockResolvedValue(link(PRODUCT));
  receiveLinks();
  await settled();
  const opened = () => dispatched().filter(({ type }) => type === HANDLE_PRODUCT_LINK);
  expect(opened()).toEqual([
    { type: HANDLE_PRODUCT_LINK, payload: { productId: '7', title: 'Milk', initial: true } },
  ]);
  arrive(link(PRODUCT));
  await settled();
  expect(opened()).toHaveLength(1);
  arrive(link(PRODUCT));
  arrive(link(PRODUCT));
  await settled();
  expect(opened()).toHaveLength(3);
});

test('options of the former screen are closed when a link opens another one', async () => {
  store.dispatch(openOptionsModal({ content: 'Add the apples to …' }));
  receiveLinks();
  arrive(link(PRODUCT));
  await settled();
  const types = dispatched().map(({ type }) => type);
  expect(types).toEqual([CLICKED_DYNAMIC_LINK, CLOSE_MODAL, HANDLE_PRODUCT_LINK]);
});
