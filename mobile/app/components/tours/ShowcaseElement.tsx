import { type ComponentProps, type ReactNode, useRef } from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';
import {
  type WithShowcaseElementLayout,
  withShowcaseElementLayout,
} from './withShowcaseElementLayout';

type Props = WithShowcaseElementLayout & {
  children: ReactNode;
  wrapperStyle?: StyleProp<ViewStyle>;
};

const Target = withShowcaseElementLayout(function Target({
  children,
  wrapperStyle,
  onLayoutShowcase,
}: Props) {
  const wrapper = useRef<HostInstance>(null);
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

type ElementProps = ComponentProps<typeof Target> & {
  /** Renders only the children, which tours can't point at then. Lists show dozens of these. */
  disabled?: boolean;
};

/** Makes its children an element that guided tours can point at. */
export const ShowcaseElement = ({ disabled, ...target }: ElementProps) =>
  disabled ? target.children : <Target {...target} />;
