import { useIsFocused } from '@react-navigation/native';
import { memo, type ReactNode } from 'react';

type Props = { isInSight: boolean; children: ReactNode };

const Held = memo(
  ({ children }: Props) => children,
  (_, { isInSight }) => !isInSight,
);

/**
 * Renders its children again only while their screen is in sight. A list that another
 * screen covers would measure its rows with every press there; it follows all changes at
 * once when somebody returns.
 */
export const WhileInSight = ({ children }: Pick<Props, 'children'>) => (
  <Held isInSight={useIsFocused()}>{children}</Held>
);
