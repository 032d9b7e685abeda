import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';

type Icon = ComponentProps<typeof FontAwesome>;

type Props = Omit<ComponentProps<typeof TouchableOpacity>, 'children'> &
  Pick<Icon, 'name' | 'size'> & {
    /** Describes the button for screen readers. */
    label: string;
    color?: Icon['color'];
  };

export const IconButton = ({ label, name, size, color = TEXT_DARK, ...touchable }: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    hitSlop={10}
    {...touchable}
  >
    <FontAwesome color={color} name={name} size={size} />
  </TouchableOpacity>
);
