import { useState } from 'react';

const findProblem = (name: string) => !name.trim() && "CAN'T BE EMPTY";

/** The names that the user enters in a `NamesForm`. */
export function useNames() {
  const [firstName, setFirstName] = useState('');
  const [lastName, setLastName] = useState('');
  const [isChecked, setChecked] = useState(false);
  return {
    firstName,
    lastName,
    setFirstName,
    setLastName,
    firstNameProblem: isChecked && findProblem(firstName),
    lastNameProblem: isChecked && findProblem(lastName),
    /** Shows what is wrong with the names, and returns whether they can be sent. */
    check() {
      setChecked(true);
      return !findProblem(firstName) && !findProblem(lastName);
    },
  };
}

export type Names = ReturnType<typeof useNames>;
