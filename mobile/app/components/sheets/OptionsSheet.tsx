import type { ComponentProps, ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  useWindowDimensions,
  View,
} from 'react-native';
import { TEXT_DARK, WARNING_RED } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { ShowcaseElement } from '../tours/ShowcaseElement';
import { Loading } from '../waiting/Loading';
import { BottomPanel } from './BottomPanel';
import { SheetTitle } from './SheetTitle';

const ROW_HEIGHT = 60;
const LOWEST_ROW_HEIGHT = 46;
const PART_OF_WINDOW = 0.85;
const HEAD_HEIGHT = 70;
const ROWS_WHILE_UNKNOWN = 5;

export type ModalOption = {
  title: string;
  /** Must close the menu itself, or open something else. */
  func: () => void;
  icon?: ImageSourcePropType;
  iconStyle?: StyleProp<ImageStyle>;
  customIcon?: ReactNode;
  /** Shows the option as a warning, for deleting and reporting. */
  warn?: boolean;
  /** Makes the row an element that guided tours can point at. */
  tourTarget?: Omit<ComponentProps<typeof ShowcaseElement>, 'children'>;
};

type Props = {
  title?: string;
  /** Empty entries are left out, so that callers can write conditions in the list. */
  options?: (ModalOption | false | null | undefined | '' | 0)[];
  loading?: boolean;
  onPressOutside: () => void;
  onChoose?: (option: ModalOption) => void;
};

/**
 * The rows of a long menu are lower, so that the last one ("Delete") isn't hidden on a small phone.
 */
function useRowHeight(rowCount: number) {
  const { height } = useWindowDimensions();
  const fitting = Math.floor((height * PART_OF_WINDOW - HEAD_HEIGHT) / rowCount);
  return Math.min(ROW_HEIGHT, Math.max(LOWEST_ROW_HEIGHT, fitting));
}

type OptionProps = { option: ModalOption; minHeight: number; onPress: () => void };

const Option = ({ option, minHeight, onPress }: OptionProps) => (
  <TouchableOpacity
    accessibilityRole="menuitem"
    onPress={onPress}
    style={[styles.row, { minHeight }]}
  >
    {!!(option.icon || option.customIcon) && (
      <View style={styles.iconColumn}>
        {!!option.icon && (
          <Image
            resizeMode="contain"
            source={option.icon}
            style={[styles.icon, option.iconStyle]}
          />
        )}
        {option.customIcon}
      </View>
    )}
    <Text numberOfLines={2} style={[styles.label, option.warn && styles.warning]}>
      {option.title}
    </Text>
  </TouchableOpacity>
);

/**
 * A list of options at the bottom of the screen. It sends no analytics, and doesn't close by
 * itself.
 */
export function OptionsSheet({
  title,
  options = [],
  loading,
  onPressOutside,
  onChoose = option => option.func(),
}: Props) {
  const minHeight = useRowHeight(options.filter(Boolean).length);
  return (
    <BottomPanel onPressOutside={onPressOutside} style={styles.panel}>
      {!!title && <SheetTitle>{title}</SheetTitle>}
      {loading ? (
        <View style={{ height: ROW_HEIGHT * ((options.length || ROWS_WHILE_UNKNOWN) - 1) }}>
          <Loading />
        </View>
      ) : (
        <ScrollView
          accessibilityRole="menu"
          bounces={false}
          style={[styles.rows, !title && styles.firstRows]}
        >
          {options.map(
            option =>
              !!option && (
                <ShowcaseElement
                  disabled={!option.tourTarget}
                  key={option.title}
                  {...option.tourTarget}
                >
                  <Option minHeight={minHeight} onPress={() => onChoose(option)} option={option} />
                </ShowcaseElement>
              ),
          )}
        </ScrollView>
      )}
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  panel: { maxHeight: `${PART_OF_WINDOW * 100}%` },
  rows: { flexGrow: 0 },
  // Keeps the first option away from the sheet's handle.
  firstRows: { marginTop: 14 },
  row: { ...LINED_ROW, gap: 15, paddingHorizontal: 20, paddingVertical: 8 },
  // The icons have different widths, but the texts are aligned.
  iconColumn: { alignItems: 'center', width: 26 },
  icon: { height: 25, tintColor: TEXT_DARK, width: 25 },
  label: { ...TEXTS.name, ...FILLS_ROW },
  warning: { color: WARNING_RED },
});
