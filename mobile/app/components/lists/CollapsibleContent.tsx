import { type ReactNode, useState } from 'react';
import {
  type ColorValue,
  Image,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewProps,
} from 'react-native';
import { track } from '../../core/analytics/track';
import { TEXT_DARK } from '../../core/theme/colors';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { Badge } from '../pictures/Badge';

type Props = ViewProps & {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  /** Shown right after the title. */
  TitleIcon?: ReactNode;
  badgeCount?: number;
  /** Shown in the title row, before the chevron. */
  AdditionalHeader?: ReactNode;
  /** Renders something else instead of the chevron. */
  renderIcon?: (isExpanded: boolean) => ReactNode;
  iconColor?: ColorValue;
  /** Whether the section is open at first. To change it later, also change the `key`. */
  expanded?: boolean;
  renderContent?: () => ReactNode;
  renderCollapsedContent?: () => ReactNode;
  /** Called on a press, in place of opening or closing the section. */
  onPress?: () => void;
  onExpand?: () => void;
  onCollapse?: () => void;
};

/** A section with a title row that opens and closes it. */
export function CollapsibleContent({
  title,
  titleStyle,
  TitleIcon,
  badgeCount = 0,
  AdditionalHeader,
  renderIcon,
  iconColor = '#414D60',
  expanded = false,
  renderContent,
  renderCollapsedContent,
  onPress,
  onExpand,
  onCollapse,
  style = styles.section,
  ...section
}: Props) {
  const [isExpanded, setExpanded] = useState(expanded);

  const toggle = () => {
    track('EXPAND_COLLAPSIBLE_CONTENT', { title });
    triggerHapticFeedback();
    setExpanded(!isExpanded);
    if (isExpanded) onCollapse?.();
    else onExpand?.();
  };

  return (
    <View {...section} style={style}>
      <TouchableOpacity
        accessibilityRole="button"
        aria-expanded={onPress ? undefined : isExpanded}
        activeOpacity={1}
        onPress={onPress ?? toggle}
        style={styles.titleRow}
      >
        <View style={styles.titleGroup}>
          <Text style={titleStyle}>{title}</Text>
          {TitleIcon}
          {badgeCount > 0 && (
            <Badge
              noFloat
              number={badgeCount}
              secondary
              style={styles.badge}
              textStyle={styles.badgeText}
            />
          )}
        </View>
        <View style={styles.space} />
        {AdditionalHeader}
        {renderIcon ? (
          renderIcon(isExpanded)
        ) : (
          <Image
            resizeMode="contain"
            source={require('../../../assets/icons/chevron.png')}
            style={[styles.chevron, { tintColor: iconColor }, isExpanded && styles.turned]}
          />
        )}
      </TouchableOpacity>
      {isExpanded ? renderContent?.() : renderCollapsedContent?.()}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { flex: 1 },
  titleRow: {
    alignItems: 'center',
    flexDirection: 'row',
    paddingHorizontal: 15,
    paddingVertical: 10,
  },
  titleGroup: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  badge: { borderRadius: 10, minHeight: 20, marginLeft: 10, paddingHorizontal: 10 },
  badgeText: { color: TEXT_DARK, fontSize: 10 },
  space: { flex: 1 },
  chevron: { height: 20, width: 20 },
  turned: { transform: [{ rotate: '180deg' }] },
});
