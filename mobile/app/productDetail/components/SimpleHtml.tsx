import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

const LINE_BREAK = / *<\/?br\s*\/?> */gi;
const BOLD_BEGIN_OR_END = /<\/?b>/i;

type Props = { html: string; style?: StyleProp<TextStyle> };

/**
 * Users write these descriptions, so only line breaks and bold text are treated as HTML. Everything
 * else is shown as it was written, for example "contains <2% salt".
 */
export const SimpleHtml = ({ html, style }: Props) => (
  <Text style={style}>
    {html
      .replace(LINE_BREAK, '\n')
      .split(BOLD_BEGIN_OR_END)
      .map((part, position) =>
        position % 2 ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text never change their order
          <Text key={`${position}${part}`} style={styles.bold}>
            {part}
          </Text>
        ) : (
          part
        ),
      )}
  </Text>
);

const styles = StyleSheet.create({ bold: { fontFamily: 'Lato-Bold' } });
