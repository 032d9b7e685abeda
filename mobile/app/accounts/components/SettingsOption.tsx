import type { ReactNode } from 'react';
import { Emoji, type EmojiCharacter } from '../../components/common/Emoji';
import { MyProfileImage } from '../../components/common/MyProfileImage';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import type { RouteName } from '../../core/navigation/routeParams';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { SettingsRow } from './SettingsRow';

export type Option = {
  name: string;
  /** Opened by a press, unless the option has its own `onPress`. */
  screenName?: RouteName;
  onPress?: () => void;
  icon?: EmojiCharacter;
  /** The signed-in user's picture in place of the emoji. */
  iconIsImage?: boolean;
  /** Short text at the right. */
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

/** A row of the profile and of the settings menu. */
export const SettingsOption = withNavigation(
  ({ option, navigation }: { option: Option } & WithNavigation) => {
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
  },
);
