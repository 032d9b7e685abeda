import type { ReactElement, ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { FAINT_GRAY } from '../../core/theme/colors';
import { triggerHapticFeedback } from '../../platform/screen/haptics';

type HandleProps = { label: string; onTap: () => void };

/** The part of a row by which the user drags it. */
export const DragHandle = ({ label, onTap }: HandleProps) => (
  <Sortable.Handle>
    <Sortable.Touchable onTap={onTap} style={styles.handle}>
      <Image
        accessibilityLabel={label}
        source={require('../../../assets/icons/drag-handle.png')}
        style={styles.picture}
      />
    </Sortable.Touchable>
  </Sortable.Handle>
);

type Props<Row> = {
  rows: Row[];
  /** Renders a row with a `DragHandle`. */
  renderRow: (row: Row, index: number) => ReactElement;
  onReorder: (rows: Row[]) => void;
  header?: ReactNode;
  /** Shown below the rows. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** A scroll view with rows that the user can drag into another order. */
export function SortableList<Row extends { node: { id: string } }>({
  rows,
  renderRow,
  onReorder,
  header,
  children,
  ...look
}: Props<Row>) {
  const scrollArea = useAnimatedRef<Animated.ScrollView>();
  return (
    <Animated.ScrollView {...look} ref={scrollArea}>
      {header}
      <Sortable.Grid
        activeItemScale={1.02}
        columns={1}
        customHandle
        data={rows}
        dragActivationDelay={1}
        inactiveItemOpacity={1}
        keyExtractor={({ node }) => node.id}
        onDragEnd={({ data }) => onReorder(data)}
        onDragStart={triggerHapticFeedback}
        overDrag="vertical"
        renderItem={({ item, index }) => renderRow(item, index)}
        scrollableRef={scrollArea}
      />
      {children}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({
  handle: { alignItems: 'center', height: 53, justifyContent: 'center', width: 64 },
  picture: { height: 24, tintColor: FAINT_GRAY, width: 24 },
});
