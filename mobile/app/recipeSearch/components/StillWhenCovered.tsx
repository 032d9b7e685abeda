import { memo, type ReactNode } from 'react';

type Props = { isCovered: boolean; children: ReactNode };

/** While suggestions lie over the results, a typed letter doesn't draw them again. */
export const StillWhenCovered = memo(
  ({ children }: Props) => children,
  (_, { isCovered }) => isCovered,
);
