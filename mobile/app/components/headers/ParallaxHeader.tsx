import type { ReactNode } from 'react';
import { Animated, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';
import { makeInert } from '../../platform/keysAndFocus/makeInert';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { scrollsBehind } from '../../platform/screen/scrollsBehind';

type Opacity = Animated.AnimatedInterpolation<number>;

type Props = {
  expanded: ReactNode;
  expandedOpacity?: Opacity;
  /**
   * Shown above the expanded bar. It receives the touches there, even while it is still
   * transparent.
   */
  collapsed: ReactNode;
  collapsedOpacity: Opacity;
  /** Shown below the bars. */
  children?: ReactNode;
};

/** A header at the top of a scrolling page, in which a white bar replaces a transparent one. */
export function ParallaxHeader({
  expanded,
  expandedOpacity,
  collapsed,
  collapsedOpacity,
  children,
}: Props) {
  const inset = { paddingTop: useSafeAreaInsets().top + PLATFORM_STYLES.headerTopGap };
  return (
    <View pointerEvents="box-none" ref={scrollsBehind} style={styles.header}>
      <Animated.View
        aria-hidden
        ref={makeInert}
        style={[styles.bar, styles.expanded, inset, { opacity: expandedOpacity }]}
      >
        {expanded}
      </Animated.View>
      <Animated.View style={[styles.bar, styles.collapsed, inset, { opacity: collapsedOpacity }]}>
        {collapsed}
      </Animated.View>
      {children}
    </View>
  );
}

const styles = ResponsiveStyleSheet.create({
  header: { left: 0, overflow: 'hidden', position: 'absolute', right: 0, top: 0 },
  bar: { paddingBottom: 10 },
  expanded: { left: 0, position: 'absolute', right: 0, top: 0 },
  collapsed: {
    backgroundColor: 'white',
    borderBottomColor: '#E9EFFB',
    borderBottomWidth: 1,
    maxHeight: PLATFORM_STYLES.parallaxHeader.maxHeight,
  },
});
