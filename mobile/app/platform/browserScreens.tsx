import { Component } from 'react';
import { Animated, View, type ViewProps } from 'react-native';

// The toolkit of the navigation takes covered screens out of the page's layout, and their lists lose
// the place that was scrolled to. Here they only stop being drawn, read out and reached by keys.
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

/** Tabs ask before they use the two. */
export const screensEnabled = () => true;
