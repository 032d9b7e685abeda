import { type ReactNode, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import {
  type WithShowcaseElementLayout,
  withShowcaseElementLayout,
} from './withShowcaseElementLayout';

type Props = WithShowcaseElementLayout & {
  children: ReactNode;
  /** The children alone: no wrapper, no target. */
  disabled?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
};

/** Makes its children a target of the guided tours. */
export const ShowcaseElement = withShowcaseElementLayout(function ShowcaseElement({
  children,
  disabled,
  wrapperStyle,
  onLayoutShowcase,
}: Props) {
  const wrapper = useRef<HostInstance>(null);
  if (disabled) return children;
  return (
    <View
      // Android leaves out views that draw nothing, and they can't be measured.
      collapsable={false}
      onLayout={() => onLayoutShowcase(wrapper.current)}
      ref={wrapper}
      style={wrapperStyle}
    >
      {children}
    </View>
  );
});
