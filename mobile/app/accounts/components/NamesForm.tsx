import { useRef } from 'react';
import type { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { LONGEST_TEXT } from '../credentials';
import type { Names } from '../useNames';
import { AuthSubmit } from './AuthForm';
import { FormField } from './FormField';

type Props = { names: Names; loading: boolean; onSubmit: () => void };

/** The fields for the first and the last name of a new user. */
export function NamesForm({ names, loading, onSubmit }: Props) {
  const lastNameInput = useRef<ThemeTextInput>(null);
  return (
    <>
      <FormField
        autoComplete="given-name"
        autoFocus
        maxLength={LONGEST_TEXT}
        name="FIRST NAME"
        onChangeText={names.setFirstName}
        onSubmitEditing={() => lastNameInput.current?.focusInput()}
        problem={names.firstNameProblem}
        value={names.firstName}
      />
      <FormField
        autoComplete="family-name"
        maxLength={LONGEST_TEXT}
        name="LAST NAME"
        onChangeText={names.setLastName}
        onSubmitEditing={onSubmit}
        problem={names.lastNameProblem}
        ref={lastNameInput}
        value={names.lastName}
      />
      <AuthSubmit
        disabled={!names.firstName || !names.lastName}
        loading={loading}
        onPress={onSubmit}
        text="Create my Account"
      />
    </>
  );
}
