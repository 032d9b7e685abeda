import type { Preferences } from '../accounts/userSettings.ts';
import { named, type Sql } from '../core/database/sql.ts';
import type { Tables } from '../core/database/tables.d.ts';
import type { LocalHour } from '../core/dates/localHours.ts';
import type { User } from '../core/graphql/context.ts';
import type { Letter } from '../messages/letter.ts';
import type { Push } from '../messages/pushMessage.ts';
import { MAILS } from '../schema/words.ts';

/** A message that becomes due for all users that the condition selects. */
type Due = { occasion: string; condition: Sql };

/**
 * Writes a message at the moment at which it is sent, or returns nothing if there is nothing to say
 * any more. `occasion` tells what it is about: the day, or the id of an order or a recipe.
 */
type Write<Content> = (user: User, occasion: string, at: number) => Content | undefined;

/** A kind of message: who gets it, when, and what it says. */
export type Kind = {
  /**
   * Returns what becomes due when this hour begins where the user is. Other kinds are queued when
   * something happens.
   */
  dueAt?: (hour: LocalHour) => Due[];
  /** Whether it may arrive at night, because the user has chosen the hour or is waiting for it. */
  mayBeAtNight?: boolean;
} & (
  | {
      /** Selects, by their preferences, the users who want these messages. */
      isWanted?: Sql;
      writePush: Write<Push>;
    }
  | {
      isWanted: Sql;
      writeMail: Write<Letter>;
      /** The switch in the settings, and the change of the preferences that switches it off. */
      setting: { name: string; off: Preferences };
    }
);

/** For a mail that comes until the user switches it off. */
export const untilSwitchedOff = (
  preference: keyof typeof MAILS & keyof Preferences & keyof Tables['notificationPreferences'],
) => ({
  isWanted: named(preference),
  setting: { name: MAILS[preference], off: { [preference]: false } },
});

/** The occasion of a message that comes again on other days. */
export const occasionOf = ({ date, hour }: LocalHour) => `${date} ${hour}`;

export const dateOfOccasion = (occasion: string) => occasion.slice(0, 10);
