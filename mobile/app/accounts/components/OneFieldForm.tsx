import { type ComponentProps, useState } from 'react';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { logError } from '../../core/logging/log';
import { messageOf } from '../../core/toast/failures';
import { alert } from '../../platform/controls/alert';
import { AuthForm, AuthSubmit } from './AuthForm';
import { FormField } from './FormField';

type Props = Pick<ComponentProps<typeof FormField>, 'autoComplete'> & {
  title: string;
  subtitle: string;
  /** The field's label. */
  name: string;
  submitText?: string;
  /**
   * Receives the trimmed text. Resolves to an error message, or to the function that opens the next
   * screen.
   */
  onSubmit: (text: string) => Promise<string | (() => void) | undefined>;
  /** The message when the request fails and the back end gives no reason. */
  failure: string;
  /** A second link, which is shown after an error. */
  otherWay?: { text: string; onPress: () => void };
};

/** A screen with one field, whose text the back end checks. */
export function OneFieldForm({
  title,
  subtitle,
  name,
  autoComplete,
  submitText = 'Submit',
  onSubmit,
  failure,
  otherWay,
}: Props) {
  const [text, setText] = useState('');
  const [problem, setProblem] = useState<string>();
  const [loading, setLoading] = useState(false);
  const isOpen = useIsOpen();

  const onChange = (changed: string) => {
    setText(changed);
    setProblem(undefined);
  };

  const submit = async () => {
    const trimmed = text.trim();
    if (!trimmed || loading) return;
    setLoading(true);
    try {
      const answer = await onSubmit(trimmed);
      if (typeof answer !== 'function') setProblem(answer);
      else if (isOpen.current) answer();
    } catch (error) {
      alert(messageOf(error) || failure);
      logError(error);
    }
    setLoading(false);
  };

  return (
    <AuthForm subtitle={subtitle} title={title}>
      <FormField
        autoCapitalize="none"
        autoComplete={autoComplete}
        autoCorrect={false}
        autoFocus
        name={name}
        onChangeText={onChange}
        onSubmitEditing={submit}
        problem={problem}
        returnKeyType="done"
        value={text}
      />
      <AuthSubmit
        disabled={!text}
        link={problem ? otherWay : undefined}
        loading={loading}
        onPress={submit}
        text={submitText}
      />
    </AuthForm>
  );
}
