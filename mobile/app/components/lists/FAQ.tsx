import { useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getIsExpandedIcon } from './expandedIcon';

type QuestionProps = { title: string; content: string; isLast: boolean };

/** A question whose answer appears when it is pressed. */
function Question({ title, content, isLast }: QuestionProps) {
  const [isExpanded, setExpanded] = useState(false);
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.8}
      aria-expanded={isExpanded}
      onPress={() => setExpanded(!isExpanded)}
      style={[styles.item, !isLast && styles.border]}
    >
      <View style={styles.header}>
        <Text style={styles.question}>{title}</Text>
        {getIsExpandedIcon(isExpanded, TEXT_DARK, 25)}
      </View>
      {isExpanded && <Text style={styles.answer}>{content}</Text>}
    </TouchableOpacity>
  );
}

type Props = {
  items?: readonly { title: string; content: string }[];
  /** The subject of the questions. */
  faqTitle?: string;
  isWideScreen?: boolean;
};

/** A list of questions whose answers appear when they are pressed. */
export function FAQ({ items, faqTitle, isWideScreen }: Props) {
  if (!items?.length) return null;
  return (
    <View style={[styles.list, !isWideScreen && styles.inset]}>
      <Text accessibilityRole="header" style={[styles.heading, isWideScreen && styles.wideHeading]}>
        {faqTitle ? `${faqTitle} FAQ` : 'Frequently Asked Questions'}
      </Text>
      {items.map(({ title, content }, index) =>
        title ? (
          <Question
            content={content}
            isLast={index === items.length - 1}
            key={title}
            title={title}
          />
        ) : (
          <Text key={content} style={styles.paragraph}>
            {content}
          </Text>
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { backgroundColor: 'white', paddingVertical: 20 },
  inset: { paddingHorizontal: 20 },
  heading: { ...TEXTS.title, marginBottom: 5 },
  wideHeading: { fontSize: 28 },
  item: { paddingVertical: 15 },
  border: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  header: { alignItems: 'center', flexDirection: 'row', gap: 15 },
  question: { ...TEXTS.name, flex: 1, lineHeight: 22 },
  answer: { ...TEXTS.text, lineHeight: 24, paddingRight: 30, paddingTop: 10 },
  paragraph: { ...TEXTS.text, lineHeight: 24, paddingVertical: 15 },
});
