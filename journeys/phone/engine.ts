import { createContext, runInContext, type Script } from 'node:vm';

type Work = (...args: unknown[]) => unknown;

/**
 * The JavaScript engine of one process on the phone. It has the language itself and what React
 * Native's own code adds, but nothing of Node.js or of a browser.
 */
export class Engine {
  /** Exceptions that nobody has caught. On a phone, they end a release build. */
  readonly failures: unknown[] = [];
  private readonly context = createContext({});
  private readonly timers = new Map<number, NodeJS.Timeout>();
  private lastTimer = 0;
  hasEnded = false;
  private isPaused = false;
  private source = '';
  private due: (() => void)[] = [];

  constructor() {
    const setTimer = (work: Work, pauseMs = 0, ...args: unknown[]) =>
      this.start(() => work(...args), pauseMs, false);
    const clearTimer = (timer: number) => {
      clearTimeout(this.timers.get(timer));
      this.timers.delete(timer);
    };
    const soon = (work: Work, ...args: unknown[]) => setTimer(work, 0, ...args);
    Object.assign(this.context, {
      __DEV__: false,
      process: { env: { NODE_ENV: 'production' } },
      // Hermes
      HermesInternal: {
        hasPromise: () => true,
        useEngineQueue: () => true,
        enablePromiseRejectionTracker: () => {},
        getRuntimeProperties: () => ({}),
      },
      atob,
      btoa,
      TextEncoder,
      TextDecoder,
      // React Native's runtime
      RN$Bridgeless: true,
      RN$enableMicrotasksInReact: true,
      nativePerformanceNow: () => performance.now(),
      nativeLoggingHook: (text: string) => console.log(text),
      queueMicrotask: (work: Work) => queueMicrotask(this.guarded(work)),
      setTimeout: setTimer,
      setInterval: (work: Work, pauseMs: number, ...args: unknown[]) =>
        this.start(() => work(...args), pauseMs, true),
      setImmediate: soon,
      requestAnimationFrame: (work: Work) => setTimer(() => work(performance.now()), 16),
      requestIdleCallback: (work: Work) =>
        soon(() => work({ didTimeout: false, timeRemaining: () => 10 })),
      clearTimeout: clearTimer,
      clearInterval: clearTimer,
      clearImmediate: clearTimer,
      cancelAnimationFrame: clearTimer,
      cancelIdleCallback: clearTimer,
      nativeRuntimeScheduler: this.scheduler(),
    });
  }

  add(globals: object) {
    Object.assign(this.context, globals);
  }

  run(script: Script, source: string) {
    this.source = source;
    script.runInContext(this.context);
  }

  /** Returns what a module exports under this name, which only one module may use. */
  exported(name: string) {
    const places = this.source.split(
      new RegExp(`Object\\.defineProperty\\(exports, "${name}"|^  exports\\.${name} = `, 'm'),
    );
    if (places.length !== 2) throw new Error(`${places.length - 1} modules export "${name}"`);
    const id = /^\},(\d+),\[/m.exec(places[1])?.[1];
    return runInContext(`__r(${id})`, this.context)[name];
  }

  /** Returns an error that the application's own code recognises as one. */
  error(message: string, code?: string): Error {
    return Object.assign(runInContext('new Error()', this.context), { message, code });
  }

  /** Calls back into the application, unless its process has ended meanwhile. */
  guarded =
    <Args extends unknown[]>(work: (...args: Args) => unknown) =>
    (...args: Args) => {
      if (this.hasEnded) return;
      try {
        work(...args);
      } catch (error) {
        this.failures.push(error);
      }
    };

  /** Android stops the timers of an application that is in the background. */
  pause() {
    this.isPaused = true;
  }

  resume() {
    this.isPaused = false;
    const { due } = this;
    this.due = [];
    for (const work of due) work();
  }

  end() {
    this.hasEnded = true;
    for (const timer of this.timers.values()) clearTimeout(timer);
  }

  private start(work: () => unknown, pauseMs: number, isRepeated: boolean) {
    const timer = ++this.lastTimer;
    // Answers may still arrive, but a timer would keep the test running.
    if (this.hasEnded) return timer;
    const run = this.guarded(() => {
      if (this.isPaused) return void this.due.push(run);
      if (!this.timers.has(timer)) return;
      if (isRepeated) wait();
      else this.timers.delete(timer);
      work();
    });
    const wait = () => this.timers.set(timer, setTimeout(run, pauseMs));
    wait();
    return timer;
  }

  private scheduler() {
    type Task = { isCancelled: boolean };
    const schedule = (task: Task, work: Work) =>
      setImmediate(
        this.guarded(() => {
          if (task.isCancelled) return;
          const rest = work(false);
          if (typeof rest === 'function') schedule(task, rest as Work);
        }),
      );
    return {
      unstable_ImmediatePriority: 1,
      unstable_UserBlockingPriority: 2,
      unstable_NormalPriority: 3,
      unstable_LowPriority: 4,
      unstable_IdlePriority: 5,
      unstable_scheduleCallback: (_priority: number, work: Work) => {
        const task = { isCancelled: false };
        schedule(task, work);
        return task;
      },
      unstable_cancelCallback: (task: Task) => {
        task.isCancelled = true;
      },
      unstable_shouldYield: () => false,
      unstable_requestPaint: () => {},
      unstable_now: () => performance.now(),
      unstable_getCurrentPriorityLevel: () => 3,
    };
  }
}
