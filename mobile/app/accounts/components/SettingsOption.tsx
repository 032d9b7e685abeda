import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Emoji, type EmojiCharacter } from '../../components/pictures/Emoji';
import { MyProfileImage } from '../../components/pictures/MyProfileImage';
import type { RouteName } from '../../core/navigation/routeParams';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { SettingsRow } from './SettingsRow';

export type Option = {
  name: string;
  /** The screen that a press opens, unless `onPress` is given. */
  screenName?: RouteName;
  onPress?: () => void;
  icon?: EmojiCharacter;
  /** Shows the signed-in user's picture instead of the emoji. */
  iconIsImage?: boolean;
  /** A short text at the right. */
  buttonName?: string;
  buttonSuccess?: boolean;
  buttonError?: boolean;
  loading?: boolean;
  extraContent?: ReactNode;
};

function colorOf({ buttonSuccess, buttonError }: Option) {
  if (buttonError) return WARNING_RED;
  return buttonSuccess ? THEME_GREEN : undefined;
}

/** A row in the profile or in the settings menu. */
export function SettingsOption({ option }: { option: Option }) {
  const navigation = useNavigation();
  const { screenName } = option;
  const open = () => screenName && (navigation.navigate as (name: string) => void)(screenName);
  return (
    <SettingsRow
      arrowColor={colorOf(option)}
      icon={
        option.iconIsImage ? (
          <MyProfileImage style={{ borderRadius: 10, height: 20, width: 20 }} />
        ) : (
          option.icon && <Emoji character={option.icon} />
        )
      }
      loading={option.loading}
      name={option.name}
      onPress={option.onPress ?? open}
      value={option.buttonName}
      valueColor={colorOf(option)}
    >
      {option.extraContent}
    </SettingsRow>
  );
}
