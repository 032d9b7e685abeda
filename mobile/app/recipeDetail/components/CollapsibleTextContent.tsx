import { useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { getIsExpandedIcon } from '../../components/common/expandedIcon';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  title: string;
  content: string;
  /** Shows a line below the text. */
  border?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  contentTitleStyle?: StyleProp<TextStyle>;
};

/** A question whose answer appears when it is pressed. */
export function CollapsibleTextContent({
  title,
  content,
  border,
  contentContainerStyle = styles.spacious,
  contentTitleStyle,
}: Props) {
  const [isExpanded, setExpanded] = useState(false);
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.8}
      aria-expanded={isExpanded}
      onPress={() => setExpanded(!isExpanded)}
      style={[contentContainerStyle, border && styles.border]}
    >
      <View style={styles.header}>
        <Text style={[styles.title, contentTitleStyle]}>{title}</Text>
        {getIsExpandedIcon(isExpanded, TEXT_DARK, 25)}
      </View>
      {isExpanded && <Text style={styles.content}>{content}</Text>}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  spacious: { paddingVertical: 32 },
  border: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  header: { alignItems: 'center', flexDirection: 'row', gap: 15 },
  title: { ...TEXTS.section, flex: 1, lineHeight: 24 },
  content: { ...TEXTS.text, lineHeight: 24, paddingRight: 30, paddingTop: 10 },
});
