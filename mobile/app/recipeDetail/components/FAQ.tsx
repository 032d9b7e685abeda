import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { CollapsibleTextContent } from './CollapsibleTextContent';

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
          <CollapsibleTextContent
            border={index < items.length - 1}
            content={content}
            contentContainerStyle={styles.item}
            contentTitleStyle={styles.question}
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
  question: { fontFamily: 'Lato-Bold', fontSize: 16, lineHeight: 22 },
  paragraph: { ...TEXTS.text, lineHeight: 24, paddingVertical: 15 },
});
