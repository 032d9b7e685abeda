import type { ReactNode } from 'react';
import { FadeIn } from '../../components/waiting/FadeIn';

const FIRST_AFTER_MS = 150;
const NEXT_AFTER_MS = 100;
const LAST_DELAYED = 2;

type Props = { index: number; children: ReactNode };

/** A row of a new list. The first rows appear one after the other, and the rest with the third. */
export const AppearingRow = ({ index, children }: Props) => (
  <FadeIn delayMs={FIRST_AFTER_MS + NEXT_AFTER_MS * Math.min(index, LAST_DELAYED)}>
    {children}
  </FadeIn>
);
