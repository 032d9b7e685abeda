import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Refusal, showFailure } from '../core/toast/failures';
import { updateUser } from '../core/user/updateUser';
import { useUser } from '../core/user/useUser';
import { savePreference } from './preferences';

const FIELDS = ['firstName', 'lastName', 'profileBio', 'phoneNumber'] as const;
type Texts = Record<(typeof FIELDS)[number], string>;

const textsOf = (record?: { [Field in keyof Texts]: string | null } | null): Texts => ({
  firstName: record?.firstName ?? '',
  lastName: record?.lastName ?? '',
  profileBio: record?.profileBio ?? '',
  phoneNumber: record?.phoneNumber ?? '',
});

const isSame = (one: Texts, other: Texts) => FIELDS.every(field => one[field] === other[field]);

/** Returns `known` with the fields that differ between `before` and `after` taken from `after`. */
function withChanges(known: Texts, before: Texts, after: Texts): Texts {
  const changed = FIELDS.filter(field => before[field] !== after[field]);
  return { ...known, ...Object.fromEntries(changed.map(field => [field, after[field]])) };
}

/**
 * Returns the texts of the user's profile. `save` is called when the user leaves a field, since the
 * form has no button.
 */
export function useProfileTexts() {
  const me = useUser();
  /** The texts that the back end has stored, as far as is known here. */
  const stored = useRef(textsOf(me));
  /**
   * The texts that are being saved, so that leaving the field and then the screen doesn't send them
   * twice.
   */
  const sent = useRef<Texts>(undefined);
  const [texts, setTexts] = useState(stored.current);
  const [isChecked, setChecked] = useState(false);
  const isMissing = { firstName: !texts.firstName.trim(), lastName: !texts.lastName.trim() };

  /** Fills in the stored texts, but keeps the fields that the user has edited since `before`. */
  const fill = (latest: Texts, before: Texts) => {
    stored.current = latest;
    setTexts(shown => withChanges(latest, before, shown));
  };
  const fillIn = useEffectEvent(() => {
    if (me) fill(textsOf(me), stored.current);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the user has been read again
  useEffect(() => fillIn(), [me]);

  const save = async () => {
    const before = sent.current ?? stored.current;
    if (isSame(texts, before)) return;
    setChecked(true);
    if (isMissing.firstName || isMissing.lastName) return;
    sent.current = texts;
    try {
      await savePreference(async user => {
        // The form may show texts from before an earlier change was saved.
        const known = user ? textsOf(user) : before;
        const answer = await updateUser(withChanges(known, before, texts));
        const { ok, message, result } = answer ?? {};
        if (ok === false || !result) throw new Refusal(message);
        fill(textsOf(result), texts);
      });
    } catch (error) {
      showFailure(error);
    }
    if (sent.current === texts) sent.current = undefined;
  };

  // On phones, leaving the screen doesn't trigger the field's blur event.
  const saveOnLeaving = useEffectEvent(save);
  useEffect(() => () => void saveOnLeaving(), []);

  return {
    texts,
    change: (change: Partial<Texts>) => {
      setTexts(shown => ({ ...shown, ...change }));
      setChecked(false);
    },
    save,
    /** The names that the user has to enter before anything is saved. */
    missing: isChecked ? isMissing : undefined,
  };
}
