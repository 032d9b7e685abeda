import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
} from 'react-native';
import { useDispatch } from 'react-redux';
import { closeModal } from '../../core/actions/modalActions';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { getCurrentRouteName } from '../../core/navigation/navigationState';
import { WARNING_RED } from '../../core/theme/colors';
import { BottomPanel } from './BottomPanel';
import Loading from './Loading';

const ROW_HEIGHT = 60;
const ROWS_WHILE_UNKNOWN = 5;

export type ModalOption = {
  title: string;
  /** Closes the menu itself, or opens what comes next. */
  func: () => void;
  icon?: ImageSourcePropType;
  iconStyle?: StyleProp<ImageStyle>;
  customIcon?: ReactNode;
  /** For destructive and reporting choices. */
  warn?: boolean;
};

type Props = {
  /** The menu's name in analytics. */
  name?: string;
  title?: string;
  /** Empty entries are skipped, so that callers write conditional rows in place. */
  options?: (ModalOption | false | null | undefined | '' | 0)[];
  loading?: boolean;
  /** A tap outside, before the menu closes. */
  onCloseModal?: () => void;
};

/** The list of choices that rises from the bottom. */
export function OptionsModal({ name, title, options = [], loading, onCloseModal }: Props) {
  const dispatch = useDispatch();

  const close = () => {
    onCloseModal?.();
    dispatch(closeModal());
  };

  const choose = (option: ModalOption) => {
    track('MODAL_OPTION_SELECTED', {
      screen_name: getCurrentRouteName(NavigationService.getNavigator()?.getRootState()),
      type: name,
      name: option.title,
    });
    option.func();
  };

  return (
    <BottomPanel onPressOutside={close} style={styles.panel}>
      {!!title && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      {loading ? (
        <View style={{ height: ROW_HEIGHT * ((options.length || ROWS_WHILE_UNKNOWN) - 1) }}>
          <Loading />
        </View>
      ) : (
        <ScrollView accessibilityRole="menu" bounces={false} style={styles.rows}>
          {options.map(
            option =>
              !!option && (
                <TouchableOpacity
                  accessibilityRole="menuitem"
                  key={option.title}
                  onPress={() => choose(option)}
                  style={styles.row}
                >
                  {!!option.icon && (
                    <Image
                      resizeMode="contain"
                      source={option.icon}
                      style={[styles.icon, option.iconStyle]}
                    />
                  )}
                  {option.customIcon}
                  <Text numberOfLines={2} style={[styles.label, option.warn && styles.warning]}>
                    {option.title}
                  </Text>
                </TouchableOpacity>
              ),
          )}
        </ScrollView>
      )}
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  panel: { maxHeight: '85%' },
  title: {
    borderBottomColor: '#EEE',
    borderBottomWidth: 1,
    color: '#333',
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    paddingHorizontal: 20,
    paddingVertical: 18,
    textAlign: 'center',
  },
  rows: { flexGrow: 0 },
  row: {
    alignItems: 'center',
    borderBottomColor: '#EEE',
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 15,
    height: ROW_HEIGHT,
    paddingHorizontal: 20,
  },
  icon: { height: 25, tintColor: '#333', width: 25 },
  label: { color: '#333', flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  warning: { color: WARNING_RED },
});
