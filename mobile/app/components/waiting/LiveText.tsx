import { Text, type TextProps } from 'react-native';
import { useAnnounced } from '../hooks/useAnnounced';

type Props = TextProps & { children?: string };

/** A text that screen readers say when it appears or changes. */
export function LiveText({ children, ...text }: Props) {
  useAnnounced(children);
  return (
    <Text accessibilityLiveRegion="polite" {...text}>
      {children}
    </Text>
  );
}
