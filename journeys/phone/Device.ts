import { setTimeout as pause } from 'node:timers/promises';
import type { Script } from 'node:vm';
import { Engine } from './engine.ts';
import { expoGlobals } from './expoStandIns.ts';
import { Handset, type Launch } from './Handset.ts';
import type { System } from './nativeSources.ts';
import { movementGlobals, nativeModules } from './reactNativeStandIns.ts';
import { Views } from './views.ts';

/** The greatest time that a step may take. Only a very busy machine needs that long. */
const PATIENCE_MS = 60_000;
const LOOK_AGAIN_MS = 20;
/** How many texts a failure shows. The last ones are uppermost. */
const MOST_TEXTS = 40;

type Callable = {
  AppRegistry: {
    registerComponent(name: string, find: () => unknown): void;
    runApplication(name: string, parameters: object): void;
  };
  RCTDeviceEventEmitter: { emit(event: string, details?: unknown): void };
};

/** One run of the application, from its start until the system ends it. */
type Process = {
  engine: Engine;
  views: Views;
  call: <Name extends keyof Callable>(name: Name) => Callable[Name];
  tellExpo: (module: string, event: string, details: object) => void;
};

export type Scripts = { compiled: Script; source: string };

/** A phone with the application's own scripts. */
export class Device extends Handset {
  private readonly scripts: Scripts;
  private process?: Process;

  constructor(system: System, scripts: Scripts, config: object) {
    super(system, config);
    this.scripts = scripts;
  }

  /** Starts the process and loads the scripts. Without `open`, no component is mounted. */
  private load(): Process {
    const callable: Partial<Record<keyof Callable, () => never>> = {};
    const call: Process['call'] = name => (callable[name] as () => Callable[typeof name])();
    const views = new Views(this.window);
    const engine = new Engine();
    const tell = (event: string, details: object) =>
      call('RCTDeviceEventEmitter').emit(event, details);
    const { expo, emit } = expoGlobals(this, engine);
    const moduleNamed = nativeModules(this, engine, views, tell);
    engine.add({
      ...movementGlobals(),
      expo,
      __turboModuleProxy: moduleNamed,
      nativeModuleProxy: new Proxy({}, { get: (_, name) => moduleNamed(String(name)) }),
      nativeFabricUIManager: views.uiManager(),
      __nativeComponentRegistry__hasComponent: () => true,
      RN$LegacyInterop_UIManager_getConstants: () => ({ ViewManagerNames: [] }),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
      RN$registerCallableModule: (name: keyof Callable, find: () => never) => {
        callable[name] = find;
      },
    });
    this.process = { engine, views, call, tellExpo: emit };
    this.linkAtStart = this.launch.link;
    engine.run(this.scripts.compiled, this.scripts.source);
    return this.process;
  }

  private get running() {
    if (!this.process) throw new Error('The application is not running');
    return this.process;
  }

  /** Opens the application as its icon does, or as a link, a shared text or a push message does. */
  open(launch: Launch = {}) {
    // On iPhones, `BackgroundRefresh.swift` replaces scripts that run without a window.
    if (this.system === 'ios' && launch.link) this.end();
    this.launch = launch;
    this.state = 'active';
    const { call, engine } = this.process ?? this.load();
    engine.resume();
    call('AppRegistry').runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
  }

  leave() {
    this.state = 'background';
    this.running.call('RCTDeviceEventEmitter').emit('appStateDidChange', { app_state: this.state });
    this.running.engine.pause();
  }

  /** Presses the button that only Android phones have. */
  pressBack() {
    this.running.call('RCTDeviceEventEmitter').emit('hardwareBackPress');
  }

  comeBack() {
    this.state = 'active';
    this.running.engine.resume();
    this.running.call('RCTDeviceEventEmitter').emit('appStateDidChange', { app_state: this.state });
  }

  /** The system ends the application, as it does when memory is short. */
  end() {
    const [failure] = this.failures;
    this.process?.engine.end();
    for (const clean of this.endings.splice(0)) clean();
    this.process = undefined;
    this.state = 'background';
    if (failure) throw failure;
  }

  /**
   * Runs the registered background tasks, as the system does from time to time. If the application
   * has been ended, this loads its scripts, but mounts no component.
   */
  async runTasks() {
    const { engine, tellExpo } = this.process ?? this.load();
    // Android keeps the timers alive during these tasks.
    engine.resume();
    for (const taskName of this.storage.tasks.keys()) {
      const eventId = `${taskName} ${performance.now()}`;
      this.runningTasks.add(eventId);
      tellExpo('ExpoTaskManager', 'TaskManager.executeTask', {
        data: {},
        error: null,
        executionInfo: { eventId, taskName },
      });
    }
    await this.until(
      () => this.runningTasks.size === 0,
      () => `${[...this.runningTasks]} did not end`,
    );
    if (this.state === 'background') engine.pause();
  }

  /** Sends a form of a web site, as the user does in a web view. The cookies stay on the phone. */
  async visit(address: string, form: string) {
    const answer = await fetch(address, { method: 'POST', body: form, redirect: 'manual' });
    this.storage.cookies.take(address, answer.headers.getSetCookie());
  }

  /** A link that is opened while the application is running. */
  receiveLink(url: string) {
    this.running.call('RCTDeviceEventEmitter').emit('url', { url });
  }

  /**
   * A push message that arrives while the application is open, which decides whether to show it.
   */
  receiveMessage({ notification }: { notification: object }) {
    const details = { id: 'arrived', notification };
    this.running.tellExpo('ExpoNotificationsHandlerModule', 'onHandleNotification', details);
  }

  /** Returns what one of the application's modules exports under this name. */
  own<Export>(name: string): Export {
    return this.running.engine.exported(name) as Export;
  }

  /** Mounts a component of the application alone. */
  show(component: () => unknown) {
    const registry = this.running.call('AppRegistry');
    registry.registerComponent('alone', () => component);
    registry.runApplication('alone', { rootTag: 11, initialProps: {}, fabric: true });
  }

  /** The texts to which the application has moved the screen reader. */
  get focusedTexts() {
    return this.running.views.focusedTexts;
  }

  view(kind: string, address?: string) {
    return this.running.views.ofKind(kind, address);
  }

  private get failures() {
    return this.process?.engine.failures ?? [];
  }

  async until(isTrue: () => unknown, otherwise: () => string) {
    const end = performance.now() + PATIENCE_MS;
    while (!isTrue()) {
      const [failure] = this.failures;
      if (failure) throw failure;
      if (performance.now() > end) throw new Error(otherwise());
      await pause(LOOK_AGAIN_MS);
    }
  }

  shows(text: string) {
    return this.running.views.texts().some(shown => shown.includes(text));
  }

  async see(text: string) {
    const { views } = this.running;
    await this.until(
      () => this.shows(text),
      () => `There is no "${text}" in … ${views.texts().slice(-MOST_TEXTS).join(' | ')}`,
    );
  }

  async press(label: string) {
    await this.see(label);
    this.running.views.press(label);
  }

  async type(field: string, text: string) {
    const { views } = this.running;
    views.type(field, text);
    await this.until(
      () => views.typedIn(field) === text,
      () => `"${field}" contains "${views.typedIn(field)}"`,
    );
  }
}
