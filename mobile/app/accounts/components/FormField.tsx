import type { ComponentPropsWithRef } from 'react';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';

type Props = Omit<ComponentPropsWithRef<typeof ThemeTextInput>, 'containerStyle' | 'error'> & {
  /** Marks the field as invalid. A text is also shown below the field. */
  problem?: string | boolean;
};

/** A field in the forms for signing in and for editing the account. */
export const FormField = ({ problem = false, ...field }: Props) => (
  <ThemeTextInput
    // If the caller handles the text, the field keeps the focus, so that the user can correct it.
    blurOnSubmit={!field.onSubmitEditing}
    containerStyle={{ marginTop: 28 }}
    error={!!problem}
    errorMessage={problem !== true && problem}
    errorUnderline
    {...field}
  />
);

export const PasswordField = (props: Props) => (
  <FormField
    autoCapitalize="none"
    // While it is shown, phones would correct it, and learn it for other applications.
    autoCorrect={false}
    returnKeyType="done"
    secureTextEntry
    {...props}
  />
);
