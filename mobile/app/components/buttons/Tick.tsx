import FontAwesome from '@expo/vector-icons/FontAwesome';
import { THEME_GREEN } from '../../core/theme/colors';

/** Shows whether something in a list is chosen. */
export const Tick = ({ isSet }: { isSet?: boolean }) => (
  <FontAwesome
    aria-hidden
    color={isSet ? THEME_GREEN : '#CCC'}
    name={isSet ? 'check-circle' : 'circle-thin'}
    size={28}
  />
);
