import { Switch } from 'react-native';
import { CONTROL_GRAY, THEME_GREEN } from '../../core/theme/colors';

type Props = {
  /** Describes the switch for screen readers. */
  name: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
};

const TRACK = { false: CONTROL_GRAY, true: THEME_GREEN };
// In browsers, a switch needs a colour for each position.
const THUMB = { activeThumbColor: 'white', thumbColor: 'white' };

export const ThemeSwitch = ({ name, ...control }: Props) => (
  <Switch accessibilityLabel={name} trackColor={TRACK} {...THUMB} {...control} />
);
