import type { PushKind } from '../schema/words.ts';

export type Push = {
  title: string;
  body: string;
  /** Tells the application which screen to open. */
  data: { type: PushKind } & Record<string, string>;
  /** Newer messages replace those with the same subject or, without one, those of the same type. */
  subject?: string;
  /** How long it may reach a phone that was switched off. Without this, a day. */
  secondsValid?: number;
};
