import { useEffect, useEffectEvent, useState } from 'react';
import { changeSettings } from '../core/user/changeSettings';
import { knownUser } from '../core/user/currentUser';
import type { CurrentUser } from '../core/user/userCatalog';
import { useUser } from '../core/user/useUser';
import { appState } from '../platform/services/appState';

const FIELDS = ['firstName', 'lastName', 'profileBio', 'phoneNumber'] as const;
type Texts = Record<(typeof FIELDS)[number], string>;

const textsOf = (user?: CurrentUser | null): Texts => ({
  firstName: user?.firstName ?? '',
  lastName: user?.lastName ?? '',
  profileBio: user?.profileBio ?? '',
  phoneNumber: user?.phoneNumber ?? '',
});

/** Returns the texts that differ from `others`. */
const differences = (texts: Partial<Texts>, others: Partial<Texts>): Partial<Texts> =>
  Object.fromEntries(
    Object.entries(texts).filter(([field, text]) => text !== others[field as keyof Texts]),
  );

/**
 * Returns the texts of the user's profile. `save` is called when the user leaves a field, since the
 * form has no button.
 */
export function useProfileTexts() {
  const stored = textsOf(useUser());
  /** Stays until it is saved, also if the back end refuses it. All other fields follow the user. */
  const [typed, setTyped] = useState<Partial<Texts>>({});
  const [isChecked, setChecked] = useState(false);
  const texts = { ...stored, ...typed };
  const isMissing = { firstName: !texts.firstName.trim(), lastName: !texts.lastName.trim() };

  const save = async () => {
    // The known user already has the texts that are being sent.
    const { firstName, lastName, ...others } = differences(typed, textsOf(knownUser()));
    const changes = {
      ...others,
      ...(!isMissing.firstName && firstName !== undefined && { firstName }),
      ...(!isMissing.lastName && lastName !== undefined && { lastName }),
    };
    setChecked(true);
    if (Object.keys(changes).length === 0) return;
    if (await changeSettings('profile', changes)) setTyped(now => differences(now, changes));
  };

  // Leaving the application doesn't trigger the field's blur event, nor, on phones, the screen.
  const saveOnLeaving = useEffectEvent(save);
  useEffect(() => {
    const stopListening = appState.onChange(state => {
      if (state === 'background') saveOnLeaving();
    });
    return () => {
      stopListening();
      saveOnLeaving();
    };
  }, []);

  return {
    texts,
    change: (change: Partial<Texts>) => {
      setTyped(now => differences({ ...now, ...change }, stored));
      setChecked(false);
    },
    save,
    /** The names that the user has to enter before they are saved. */
    missing: isChecked ? isMissing : undefined,
  };
}
