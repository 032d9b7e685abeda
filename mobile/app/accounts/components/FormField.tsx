import type { ComponentPropsWithRef } from 'react';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';

type Props = Omit<ComponentPropsWithRef<typeof ThemeTextInput>, 'containerStyle' | 'error'> & {
  /** Marks the field as invalid; a text is also shown below it. */
  problem?: string | boolean;
};

/** A field of the forms for signing in and for changing one's account. */
export const FormField = ({ problem = false, ...field }: Props) => (
  <ThemeTextInput
    containerStyle={{ marginTop: 28 }}
    error={!!problem}
    errorMessage={problem !== true && problem}
    errorUnderline
    {...field}
  />
);

export const PasswordField = (props: Props) => (
  <FormField autoCapitalize="none" returnKeyType="done" secureTextEntry {...props} />
);
