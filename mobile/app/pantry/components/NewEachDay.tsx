import { Fragment, type ReactNode } from 'react';
import { useToday } from '../../components/hooks/useToday';

/**
 * Renders a list from scratch when a new day begins: the colours and ages in its rows depend on the
 * date, but rows only render again when their data change.
 */
export const NewEachDay = ({ children }: { children: ReactNode }) => (
  <Fragment key={useToday()}>{children}</Fragment>
);
