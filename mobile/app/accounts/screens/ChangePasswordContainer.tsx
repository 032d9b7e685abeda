/*
 * Changes the password of the signed-in user through a form of three fields. Submitting first
 * checks the texts locally and marks the fields at fault; the request is sent only when no check
 * finds a problem. A wrong current password comes back as a mark on its field, while other
 * failures go to showFailure. Texts and marks share the keys of FIELDS, which ties each input to
 * its state.
 */
import { ANSWERS } from 'backend/schema/answers';
import { useState } from 'react';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { Refusal, showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { updateUser } from '../../core/user/updateUser';
import { PasswordField } from '../components/FormField';
import { SettingsForm } from '../components/SettingsForm';
import { SettingsPage } from '../components/SettingsPage';
import { passwordProblem } from '../credentials';

/** Older accounts may have such short passwords. New ones must be longer. */
const SHORTEST_OLD_PASSWORD = 5;

/**
 * The `as const` keeps the keys as literals, from which Texts is derived. A new entry here also
 * needs an initial text and a check in problemsOf.
 */
const FIELDS = [
  { key: 'old', name: 'CURRENT PASSWORD', autoComplete: 'current-password' },
  { key: 'new', name: 'NEW PASSWORD', autoComplete: 'new-password' },
  { key: 'repeated', name: 'REPEAT NEW PASSWORD', autoComplete: 'new-password' },
] as const;
type Texts = Record<(typeof FIELDS)[number]['key'], string>;

/**
 * A truthy value marks a problem. Trimming affects only this check: 'abcd ' counts as 4 characters
 * and is marked, but the text is sent as typed.
 */
const problemsOf = (texts: Texts) => ({
  old: texts.old.trim().length < SHORTEST_OLD_PASSWORD,
  new: passwordProblem(texts.new),
  repeated: texts.repeated !== texts.new,
});

export default function ChangePasswordContainer({
  navigation,
}: ScreenProps<'ChangePasswordContainer'>) {
  const [texts, setTexts] = useState<Texts>({ old: '', new: '', repeated: '' });
  const [problems, setProblems] = useState<Partial<ReturnType<typeof problemsOf>>>({});
  const [loading, setLoading] = useState(false);
  const isOpen = useIsOpen();

  const change = async () => {
    const answer = await updateUser({ currentPassword: texts.old, password: texts.new });
    const { ok, message } = answer ?? {};
    if (ok) {
      ToastService.showToast('Your password was successfully changed.');
      // The user may have left during the request, and going back then would close some other
      // screen.
      if (isOpen.current) navigation.goBack();
      return;
    }
    // A missing answer has no message either, so it ends up here as a Refusal too.
    if (message !== ANSWERS.wrongCurrentPassword) throw new Refusal(message);
    setProblems({ old: true });
    ToastService.showToast(message, 'warning');
  };

  const submit = async () => {
    // The last field's keyboard key also submits, so a second call can arrive during a request.
    if (loading) return;
    const found = problemsOf(texts);
    setProblems(found);
    if (found.repeated) ToastService.showToast('The new passwords you entered do not match.');
    if (Object.values(found).some(Boolean)) return;
    setLoading(true);
    // Failures are caught here, so the loading state is cleared after them as well.
    await change().catch(showFailure);
    setLoading(false);
  };

  return (
    <SettingsPage title="Set a New Password">
      <SettingsForm buttonText="Change password" loading={loading} onSubmit={submit}>
        {FIELDS.map(({ key, ...field }, index) => (
          <PasswordField
            {...field}
            autoFocus={index === 0}
            key={key}
            onChangeText={text => {
              setTexts(latest => ({ ...latest, [key]: text }));
              setProblems(latest => ({ ...latest, [key]: false }));
            }}
            onSubmitEditing={key === 'repeated' ? submit : undefined}
            problem={problems[key]}
            value={texts[key]}
          />
        ))}
      </SettingsForm>
    </SettingsPage>
  );
}
