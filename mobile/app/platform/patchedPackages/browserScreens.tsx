import { View, type ViewProps } from 'react-native';

// React Navigation hides covered screens with `display: none`, and then their lists lose the scroll
// position. Here they keep their layout, and are only excluded from drawing, screen readers and the
// Tab key. This can go when covered screens keep their scroll position in browsers.
const COVERED = { contentVisibility: 'hidden' } as ViewProps['style'];

/** React Navigation could animate the state. But in browsers, screens change at once. */
type ActivityState = number | { toJSON: () => number };

type Props = ViewProps & { activityState: ActivityState };

export function Screen({ activityState, style, ...view }: Props) {
  const state = typeof activityState === 'number' ? activityState : activityState.toJSON();
  return <View {...view} style={[style, state === 0 && COVERED]} />;
}

/**
 * React Navigation measures the stack for its animations and headers. Browsers have neither, and
 * all frames of the stack would render again whenever the tab bar comes or goes.
 */
export const ScreenContainer = ({ onLayout, ...view }: ViewProps) => <View {...view} />;

/** The tab navigator uses these components only if this returns true. */
export const screensEnabled = () => true;
