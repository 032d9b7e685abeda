import type { Engine } from './engine.ts';
import type { Handset } from './Handset.ts';
import { reactNativeModules } from './nativeSources.ts';
import { type Known, standInsFor } from './standIns.ts';
import { measurements, type Views } from './views.ts';

type Tell = (event: string, details: object) => void;

const END_OF_ANIMATION_MS = 50;
/** Animations are started with this operation. Its arguments follow in the same list. */
const START_ANIMATION = 8;

/** Real sockets, whose messages become events for the application. */
function webSockets(handset: Handset, engine: Engine, tell: Tell): Known {
  const sockets = new Map<number, WebSocket>();
  return {
    connect: (url: string, _protocols: unknown, _options: unknown, id: number) => {
      if (engine.hasEnded) return;
      const socket = new WebSocket(url);
      sockets.set(id, socket);
      const pass = (event: string, details: (message: MessageEvent & CloseEvent) => object) =>
        engine.guarded((message: Event) =>
          tell(event, { id, ...details(message as MessageEvent & CloseEvent) }),
        );
      socket.onopen = pass('websocketOpen', () => ({ protocol: '' }));
      socket.onmessage = pass('websocketMessage', ({ data }) => ({ type: 'text', data }));
      socket.onclose = pass('websocketClosed', ({ code, reason }) => ({ code, reason }));
      socket.onerror = pass('websocketFailed', () => ({ message: 'failed' }));
      handset.onEnd(() => socket.close());
    },
    close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
    send: (message: string, id: number) => sockets.get(id)?.send(message),
  };
}

function cookieManager({ storage: { cookies } }: Handset, engine: Engine): Known {
  // A phone answers with an error that has a code.
  const answer = (read: () => unknown) => async () => {
    try {
      return read();
    } catch (error) {
      throw engine.error((error as Error).message, 'invalid_cookie');
    }
  };
  return {
    getCookieHeader: async (site: string) => cookies.headerFor(site),
    getCookies: (site: string) => answer(() => cookies.describe(site))(),
    setCookie: (site: string, cookie: Parameters<typeof cookies.set>[1]) =>
      answer(() => cookies.set(site, cookie))(),
    clearAllStores: async () => cookies.clear(),
  };
}

type Animation = { type?: string; toValue?: number };

/** Reports each animation as finished a moment after its start. */
function animations(engine: Engine, tell: Tell): Known {
  const end = ({ toValue }: Animation, report: (end: object) => void) =>
    setTimeout(
      engine.guarded(() => report({ finished: true, value: toValue })),
      END_OF_ANIMATION_MS,
    );
  return {
    // iPhones get one call for each operation, and Android a list of them.
    startAnimatingNode: (_: number, __: number, config: Animation, report: (end: object) => void) =>
      end(config, report),
    queueAndExecuteBatchedOperations: (operations: unknown[]) => {
      operations.forEach((operation, place) => {
        const [animationId, , details] = operations.slice(place + 1);
        const config = (details ?? {}) as Animation;
        if (operation !== START_ANIMATION || !/^(frames|spring|decay)$/.test(config.type ?? ''))
          return;
        end(config, result =>
          tell('onNativeAnimatedModuleAnimationFinished', { animationId, ...result }),
        );
      });
    },
  };
}

const constants = (values: object) => ({ getConstants: () => values });

/** The modules that only one of the systems has, or that differ between the two. */
function modulesOfSystem(handset: Handset): Record<string, Known> {
  const size = { ...handset.window, scale: 2.6, fontScale: 1, densityDpi: 420 };
  const common = { isTesting: false, reactNativeVersion: { major: 0, minor: 88, patch: 2 } };
  const links = {
    getInitialURL: async () =>
      (handset.system === 'ios' ? handset.linkAtStart : handset.launch.link) ?? null,
    openURL: async (address: string) => {
      handset.openedOutside.push(address);
    },
  };
  if (handset.system === 'ios') {
    return {
      AlertManager: {
        alertWithArgs: (_: object, answer: (button: number) => void) =>
          handset.dialogs.push(() => answer(0)),
      },
      DeviceInfo: constants({ Dimensions: { window: size, screen: size } }),
      LinkingManager: links,
      PlatformConstants: constants({
        ...common,
        osVersion: '26.1',
        systemName: 'iOS',
        interfaceIdiom: 'phone',
      }),
    };
  }
  return {
    DeviceInfo: constants({
      Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size },
      isEdgeToEdge: true,
    }),
    DialogManagerAndroid: {
      ...constants({
        buttonClicked: 'buttonClicked',
        dismissed: 'dismissed',
        buttonPositive: -1,
        buttonNegative: -2,
        buttonNeutral: -3,
      }),
      showAlert: (_: object, __: unknown, answer: (action: string, button: number) => void) =>
        handset.dialogs.push(() => answer('buttonClicked', -1)),
    },
    IntentAndroid: links,
    PlatformConstants: constants({ ...common, Version: 35, Release: '15', uiMode: 'normal' }),
  };
}

function knownModules(
  handset: Handset,
  engine: Engine,
  views: Views,
  tell: Tell,
): Record<string, Known> {
  return {
    ...modulesOfSystem(handset),
    AppState: {
      ...constants({ initialAppState: handset.state }),
      getCurrentAppState: (answer: (state: object) => void) => answer({ app_state: handset.state }),
    },
    Appearance: { getColorScheme: () => 'light' },
    BlobModule: constants({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
    CookieManager: cookieManager(handset, engine),
    ExceptionsManager: {
      reportException: ({ extraData }: { extraData: { rawStack: string } }) =>
        engine.failures.push(new Error(extraData.rawStack)),
    },
    I18nManager: constants({ isRTL: false, localeIdentifier: 'en_US' }),
    // Android's and the iPhone's
    NativeAnimatedModule: animations(engine, tell),
    NativeAnimatedTurboModule: animations(engine, tell),
    NativeDOMCxx: { ...measurements(handset.window), ...views.tree() },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (work: (deadline: object) => void) =>
        setImmediate(engine.guarded(() => work({ didTimeout: false, timeRemaining: () => 10 }))),
    },
    NativeMicrotasksCxx: {
      queueMicrotask: (work: () => void) => queueMicrotask(engine.guarded(work)),
    },
    RNCSafeAreaContext: constants({
      initialWindowMetrics: {
        insets: { top: 24, right: 0, bottom: 48, left: 0 },
        frame: { x: 0, y: 0, ...handset.window },
      },
    }),
    NativePerformanceCxx: { now: () => performance.now() },
    SourceCode: constants({ scriptURL: 'assets://index.bundle' }),
    StatusBarManager: constants({ HEIGHT: 24 }),
    WebSocketModule: webSockets(handset, engine, tell),
  };
}

/** Returns React Native's modules by name; null for one that no installed package has. */
export function nativeModules(handset: Handset, engine: Engine, views: Views, tell: Tell) {
  const find = standInsFor(
    reactNativeModules(),
    knownModules(handset, engine, views, tell),
    handset.noteCall,
  );
  return (name: string) => find(name) ?? null;
}

/**
 * Movements are computed on a thread of their own, which only draws. So these modules accept
 * everything and do nothing.
 */
export function movementGlobals() {
  const nothing = () => ({});
  const accepting = (known: object) =>
    new Proxy(known, {
      get: (target, name) =>
        name in target || typeof name !== 'string' ? Reflect.get(target, name) : nothing,
    });
  const getStaticFeatureFlag = () => false;
  return {
    __RUNTIME_KIND: 1,
    // Without movement, shared values keep their first value.
    __workletsModuleProxy: accepting({
      getStaticFeatureFlag,
      synchronizableGetDirty: () => false,
    }),
    __reanimatedModuleProxy: accepting({
      getStaticFeatureFlag,
      registerEventHandler: () => 1,
      getSettledUpdates: () => [],
    }),
  };
}
