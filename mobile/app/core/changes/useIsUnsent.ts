import { useSelector } from 'react-redux';
import type { ChangeKind } from './changeKinds';
import { getChanges } from './unsentChanges';

/** Whether the user has made such a change, and the back end hasn't answered it yet. */
export const useIsUnsent = <Data>(
  { name }: Pick<ChangeKind<Data>, 'name' | 'recordIds'>,
  isMeant: (data: Data) => boolean,
) =>
  useSelector((state: object) =>
    getChanges(state).unsent.some(({ kind, data }) => kind === name && isMeant(data as Data)),
  );
