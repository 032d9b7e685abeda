import FontAwesome from '@expo/vector-icons/FontAwesome';

export const getIsExpandedIcon = (isExpanded: boolean, color: string, size = 30) => (
  <FontAwesome name={isExpanded ? 'angle-up' : 'angle-down'} color={color} size={size} />
);
