import { randomUUID, webcrypto } from 'node:crypto';
import type { Engine } from './engine.ts';
import type { Handset } from './Handset.ts';
import { expoModules } from './nativeSources.ts';
import { type Known, standInsFor } from './standIns.ts';
import { databaseClasses } from './storage.ts';

type Listener = (...details: unknown[]) => void;

/** The base classes of all modules and their objects, which `expo-modules-core` installs. */
class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();
  addListener(event: string, listener: Listener) {
    const listeners = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, listeners.add(listener));
    return { remove: () => listeners.delete(listener) };
  }
  removeListener(event: string, listener: Listener) {
    this.listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event: string) {
    this.listeners.delete(event);
  }
  emit(event: string, ...details: unknown[]) {
    for (const listener of this.listeners.get(event) ?? []) listener(...details);
  }
  listenerCount(event: string) {
    return this.listeners.get(event)?.size ?? 0;
  }
}
class NativeModule extends EventEmitter {
  readonly __expo_module_name__: string;
  constructor(name: string) {
    super();
    this.__expo_module_name__ = name;
  }
}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}

type RequestInit = { method: string; headers: [string, string][]; credentials: string };

const SENT_BY_NODE = /^(host|connection|content-length|cookie)$/i;

/** The native half of `fetch`. It shares its cookies with the web views. */
function requestClasses({ storage, network }: Handset, engine: Engine) {
  class NativeResponse extends SharedObject {
    answer?: Response;
    get status() {
      return this.answer?.status ?? -1;
    }
    get statusText() {
      return '';
    }
    get url() {
      return this.answer?.url ?? '';
    }
    get redirected() {
      return !!this.answer?.redirected;
    }
    get _rawHeaders() {
      return [...(this.answer?.headers ?? [])];
    }
    get bodyUsed() {
      return !!this.answer?.bodyUsed;
    }
    text() {
      return this.answer?.text();
    }
    arrayBuffer() {
      return this.answer?.arrayBuffer();
    }
    async startStreaming() {
      return null;
    }
    cancelStreaming() {}
  }

  class NativeRequest extends SharedObject {
    private readonly response: NativeResponse;
    private readonly cancellation = new AbortController();
    constructor(response: NativeResponse) {
      super();
      this.response = response;
    }
    async start(url: string, init: RequestInit, body?: Uint8Array) {
      if (url.startsWith('file:')) {
        // This phone has no files.
        this.response.answer = new Response('File not found', { status: 404 });
        return;
      }
      if (!network.isConnected) throw engine.error('Unable to resolve host', 'ERR_NETWORK');
      const sendsCookies = init.credentials === 'include';
      const own = init.headers.find(([name]) => name.toLowerCase() === 'cookie')?.[1];
      const headers = new Headers(init.headers.filter(([name]) => !SENT_BY_NODE.test(name)));
      headers.set('cookie', own ?? (sendsCookies ? storage.cookies.headerFor(url) : ''));
      const answer = await fetch(url, {
        method: init.method,
        headers,
        body: body?.length ? Buffer.from(body) : undefined,
        signal: this.cancellation.signal,
      }).catch(error => {
        throw engine.error(String(error), 'ERR_NETWORK');
      });
      if (sendsCookies) storage.cookies.take(url, answer.headers.getSetCookie());
      this.response.answer = answer;
    }
    cancel() {
      this.cancellation.abort();
    }
  }
  return { NativeRequest, NativeResponse };
}

const ALLOWED = { granted: true, status: 'granted', canAskAgain: true, expires: 'never' };
const DENIED = { ...ALLOWED, granted: false, status: 'denied', canAskAgain: false };

function cameraPermissions(handset: Handset): Known {
  const permission = async () => (handset.isCameraAllowed ? ALLOWED : DENIED);
  return { getCameraPermissionsAsync: permission, requestCameraPermissionsAsync: permission };
}

const SECRET = { keychainService: '' };

/** A picture that stays as it is, whatever is done to it. */
const picture = {
  width: 400,
  height: 300,
  resize: () => picture,
  rotate: () => picture,
  renderAsync: async () => picture,
  saveAsync: async () => ({ uri: 'file:///cache/picture.jpg' }),
};

function knownModules(handset: Handset, engine: Engine): Record<string, Known> {
  const { storage } = handset;
  const secretKey = (key: string, { keychainService } = SECRET) => `${keychainService}:${key}`;
  return {
    ExpoApplication: { applicationId: 'com.larderix.app', nativeApplicationVersion: '1.0.0' },
    ExpoAsset: { downloadAsync: async (address: string) => address },
    ExpoBackgroundTask: {
      getStatusAsync: async () => 2,
      registerTaskAsync: async (task: string, options: object) => {
        storage.tasks.set(task, options);
      },
    },
    ExpoCamera: cameraPermissions(handset),
    ExpoClipboard: {
      getStringAsync: async () => handset.clipboard,
      setStringAsync: async (text: string) => {
        handset.clipboard = text;
        return true;
      },
    },
    ExpoCrypto: {
      randomUUID,
      getRandomValues: (values: Uint8Array<ArrayBuffer>) => webcrypto.getRandomValues(values),
    },
    ExpoDevice: { osName: handset.system === 'ios' ? 'iOS' : 'Android', osVersion: '15' },
    ExpoFetchModule: requestClasses(handset, engine),
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoImageManipulator: { manipulate: () => picture },
    ExpoNetwork: {
      getNetworkStateAsync: async () => ({ isConnected: handset.network.isConnected }),
    },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: async () => ALLOWED,
      requestPermissionsAsync: async () => ALLOWED,
    },
    ExpoNotificationsEmitter: {
      getLastNotificationResponse: () => handset.launch.notification ?? null,
      clearLastNotificationResponse: () => {
        handset.launch.notification = undefined;
      },
    },
    ExpoPushTokenManager: { getDevicePushTokenAsync: async () => 'push-token' },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string, options?: typeof SECRET) => {
        if (storage.secretFailures-- > 0) throw engine.error('Keystore operation failed');
        return storage.secrets.get(secretKey(key, options)) ?? null;
      },
      setValueWithKeyAsync: async (value: string, key: string, options?: typeof SECRET) => {
        storage.secrets.set(secretKey(key, options), value);
      },
      deleteValueWithKeyAsync: async (key: string, options?: typeof SECRET) => {
        storage.secrets.delete(secretKey(key, options));
      },
    },
    ExpoSharing: {
      getSharedPayloads: () =>
        handset.launch.sharedText ? [{ shareType: 'text', value: handset.launch.sharedText }] : [],
      clearSharedPayloads: () => {
        handset.launch.sharedText = undefined;
      },
    },
    ExpoSQLite: {
      ...databaseClasses(storage),
      defaultDatabaseDirectory: '/data',
      bundledExtensions: {},
    },
    ExpoTaskManager: {
      EVENT_NAME: 'TaskManager.executeTask',
      isTaskRegisteredAsync: async (task: string) => storage.tasks.has(task),
      unregisterTaskAsync: async (task: string) => {
        storage.tasks.delete(task);
      },
      notifyTaskFinishedAsync: async (_: string, { eventId }: { eventId: string }) =>
        handset.finishTask(eventId),
    },
    ExpoUpdates: {},
    ExponentImagePicker: cameraPermissions(handset),
  };
}

/** What Expo's native code adds to the engine. */
export function expoGlobals(handset: Handset, engine: Engine) {
  const find = standInsFor(
    expoModules(handset.system),
    knownModules(handset, engine),
    handset.noteCall,
    name => new NativeModule(name),
  );
  // These constants come from another class than the module.
  const constants = Object.assign(new NativeModule('ExponentConstants'), {
    manifest: JSON.stringify(handset.config),
    executionEnvironment: 'bare',
    statusBarHeight: 24,
  });
  const moduleNamed = (name: string) => (name === 'ExponentConstants' ? constants : find(name));
  const expo = {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    cacheDir: 'file:///cache/',
    documentsDir: 'file:///files/',
    uuidv4: randomUUID,
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    installOnUIRuntime: () => {},
    modules: new Proxy(
      {},
      {
        has: (_, name) => typeof name === 'string' && !!moduleNamed(name),
        get: (_, name) => (typeof name === 'string' ? moduleNamed(name) : undefined),
      },
    ),
  };
  return {
    expo,
    emit: (name: string, event: string, details: object) =>
      (moduleNamed(name) as unknown as EventEmitter).emit(event, details),
  };
}
