import FontAwesome from '@expo/vector-icons/FontAwesome';
import { NavigationContext } from '@react-navigation/native';
import { type ComponentProps, type ReactNode, useContext } from 'react';
import {
  type ColorValue,
  Image,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  type TextProps,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { useDeviceBack } from '../hooks/useDeviceBack';
import { Loading } from '../waiting/Loading';

type IconName = ComponentProps<typeof FontAwesome>['name'];

type BackButtonProps = {
  /** "close" or another icon, which is shown instead of the back arrow. */
  iconName?: 'close' | IconName;
  iconStyle?: StyleProp<ImageStyle & TextStyle>;
  /** A text that is shown instead of the back arrow. */
  backButtonText?: string;
  backButtonTextStyle?: StyleProp<TextStyle>;
  backDisabled?: boolean;
};

type RightButtonProps = {
  rightButtonText?: string;
  rightButtonTextStyle?: StyleProp<TextStyle>;
  onRightPress?: () => void;
  rightButtonDisabled?: boolean;
  rightLoading?: boolean;
};

type Props = BackButtonProps &
  RightButtonProps & {
    title?: string;
    titleStyle?: StyleProp<TextStyle>;
    titleProps?: TextProps;
    /** Shown instead of the title. */
    body?: ReactNode;
    /** Shown at the right end, before the text button. */
    right?: ReactNode;
    backgroundColor?: ColorValue;
    style?: StyleProp<ViewStyle>;
    bottomBorder?: boolean;
    hideLeftIcon?: boolean;
    goBack?: () => void;
    /** The screen's own navigation. Without it, the navigation service goes back. */
    navigation?: { goBack: () => void };
  };

function BackIcon({
  iconName = 'angle-left',
  iconStyle,
}: Pick<BackButtonProps, 'iconName' | 'iconStyle'>) {
  if (iconName === 'close') {
    return (
      <Image
        resizeMode="contain"
        source={require('../../../assets/icons/close.png')}
        style={[styles.closePicture, iconStyle as StyleProp<ImageStyle>]}
      />
    );
  }
  return (
    <FontAwesome
      color={TEXT_DARK}
      name={iconName}
      size={iconName === 'angle-left' ? 38 : 30}
      style={iconStyle as StyleProp<TextStyle>}
    />
  );
}

const BackButton = ({
  backButtonText,
  iconName,
  iconStyle,
  ...button
}: BackButtonProps & { onPress: () => void }) => (
  <TouchableOpacity
    accessibilityLabel={backButtonText ?? (iconName === 'close' ? 'Close' : 'Back')}
    accessibilityRole="button"
    disabled={button.backDisabled}
    hitSlop={10}
    onPress={button.onPress}
    style={[styles.back, !!backButtonText && styles.backWithText]}
  >
    {backButtonText ? (
      <Text numberOfLines={1} style={[styles.buttonText, button.backButtonTextStyle]}>
        {backButtonText}
      </Text>
    ) : (
      <BackIcon iconName={iconName} iconStyle={iconStyle} />
    )}
  </TouchableOpacity>
);

const RightButton = ({ rightButtonText, rightLoading, ...button }: RightButtonProps) => (
  <TouchableOpacity
    accessibilityLabel={rightButtonText}
    accessibilityRole="button"
    aria-busy={rightLoading}
    disabled={rightLoading || button.rightButtonDisabled}
    hitSlop={10}
    onPress={button.onRightPress}
    style={styles.rightButton}
  >
    {rightLoading ? (
      <Loading color={THEME_GREEN} size="small" spinner />
    ) : (
      <Text numberOfLines={1} style={[styles.buttonText, button.rightButtonTextStyle]}>
        {rightButtonText}
      </Text>
    )}
  </TouchableOpacity>
);

/** The header for places outside a screen, such as modals. They have to pass `goBack`. */
export function SimpleHeaderPure({
  title,
  titleStyle,
  titleProps,
  body,
  right,
  backgroundColor = 'white',
  style,
  bottomBorder,
  hideLeftIcon,
  goBack,
  navigation,
  ...buttons
}: Props) {
  const back = () => {
    try {
      if (goBack) goBack();
      else if (navigation) navigation.goBack();
      else NavigationService.goBack();
    } catch {
      NavigationService.goBack();
    }
  };
  const hasOnlyBackIcon = !right && !buttons.rightButtonText && !buttons.backButtonText;
  const side = [styles.side, hasOnlyBackIcon && styles.sideOfIcon];
  return (
    <SafeAreaView
      edges={['top']}
      style={[styles.bar, { backgroundColor }, bottomBorder && styles.bottomBorder, style]}
    >
      <View style={side}>{!hideLeftIcon && <BackButton {...buttons} onPress={back} />}</View>
      <View style={styles.middle}>
        {body ?? (
          <Text
            accessibilityRole={title ? 'header' : undefined}
            ellipsizeMode="tail"
            numberOfLines={1}
            style={[styles.title, titleStyle]}
            {...titleProps}
          >
            {title}
          </Text>
        )}
      </View>
      <View style={[side, styles.right]}>
        {right}
        {!!buttons.rightButtonText && <RightButton {...buttons} />}
      </View>
    </SafeAreaView>
  );
}

/** While the header's button is disabled, the device's own ways back are, too. */
function NoWayBack() {
  useDeviceBack(() => {}, true);
  return null;
}

/** The plain top bar of a screen. */
export const SimpleHeader = (props: Omit<Props, 'navigation'>) => (
  <>
    <SimpleHeaderPure {...props} navigation={useContext(NavigationContext)} />
    {props.backDisabled && <NoWayBack />}
  </>
);

const styles = StyleSheet.create({
  bar: { elevation: 0, flexDirection: 'row', paddingLeft: 10, paddingRight: 15 },
  bottomBorder: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, paddingBottom: 5 },
  // Its button is never covered by a long title.
  side: { flex: 0.33, justifyContent: 'center', minHeight: 45, minWidth: 'auto' },
  // Leaves more room for a long title.
  sideOfIcon: { flex: 0.16 },
  right: { alignItems: 'center', flexDirection: 'row', justifyContent: 'flex-end' },
  middle: { alignItems: 'center', flex: 1, justifyContent: 'center' },
  title: { ...TEXTS.name, textAlign: 'center' },
  back: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 40, minWidth: 30 },
  backWithText: { minHeight: 40, width: PLATFORM_STYLES.headerTextButtonWidth },
  closePicture: { height: 24, tintColor: TEXT_DARK, width: 24 },
  // Ends above the right edge of the rows.
  rightButton: { minHeight: 40, justifyContent: 'center', marginRight: 5 },
  buttonText: { ...TEXTS.command, color: THEME_GREEN },
});
