import type { System } from './nativeSources.ts';
import { Storage } from './storage.ts';

/** What has started the application, beside the user. */
export type Launch = { link?: string; sharedText?: string; notification?: object };

/** What a phone has, whether the application runs or not. Its native modules use and change it. */
export class Handset {
  readonly system: System;
  readonly window = { width: 411, height: 891 };
  readonly storage = new Storage();
  readonly network = { isConnected: true };
  /** The user's decision, which can be changed in the phone's settings. */
  isCameraAllowed = true;
  /** The open dialogs. Calling one presses its first button. */
  readonly dialogs: (() => void)[] = [];
  readonly openedOutside: string[] = [];
  /** What the application has asked of the phone, such as "ExpoPrint.print". */
  readonly calls: string[] = [];
  clipboard = '';
  launch: Launch = {};
  /** The link that the scripts have got at their start. An iPhone tells them no later one. */
  linkAtStart?: string;
  state: 'active' | 'background' = 'background';
  /** The application's configuration, which its package contains. */
  readonly config: object;
  protected readonly endings: (() => void)[] = [];
  protected readonly runningTasks = new Set<string>();

  constructor(system: System, config: object) {
    this.system = system;
    this.config = config;
  }

  noteCall = (member: string) => {
    this.calls.push(member);
  };

  onEnd(clean: () => void) {
    this.endings.push(clean);
  }

  finishTask(eventId: string) {
    this.runningTasks.delete(eventId);
  }
}
