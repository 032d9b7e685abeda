import { Component } from 'react';
import { Animated, View, type ViewProps } from 'react-native';

// React Navigation hides covered screens with `display: none`, and then their lists lose the scroll
// position. Here they keep their layout, and are only excluded from drawing, screen readers and the
// Tab key. This can go when covered screens keep their scroll position in browsers.
const COVERED = { contentVisibility: 'hidden' } as ViewProps['style'];

type Props = ViewProps & { activityState: 0 | 1 | 2 };

class KeptScreen extends Component<Props> {
  render() {
    const { activityState, style, ...view } = this.props;
    return <View {...view} style={[style, activityState === 0 && COVERED]} />;
  }
}

export const Screen = Animated.createAnimatedComponent(KeptScreen);

export const ScreenContainer = View;

/** The tab navigator uses these components only if this returns true. */
export const screensEnabled = () => true;
