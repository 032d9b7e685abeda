import { memo, type ReactNode } from 'react';

type Props = { isCovered: boolean; children: ReactNode };

/** Doesn't render its children again while suggestions cover them, so that typing stays fast. */
export const StillWhenCovered = memo(
  ({ children }: Props) => children,
  (_, { isCovered }) => isCovered,
);
