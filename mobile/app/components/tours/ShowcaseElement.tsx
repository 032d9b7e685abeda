import { type ReactNode, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import {
  type WithShowcaseElementLayout,
  withShowcaseElementLayout,
} from './withShowcaseElementLayout';

type Props = WithShowcaseElementLayout & {
  children: ReactNode;
  /** Renders only the children, which tours can't point at then. */
  disabled?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
};

/** Makes its children an element that guided tours can point at. */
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
      // Android would remove this view, because it draws nothing itself, and couldn't measure it
      // then.
      collapsable={false}
      onLayout={() => onLayoutShowcase(wrapper.current)}
      ref={wrapper}
      style={wrapperStyle}
    >
      {children}
    </View>
  );
});
