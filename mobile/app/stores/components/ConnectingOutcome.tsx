import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Explanation } from '../../components/sheets/Explanation';
import { FadeIn } from '../../components/waiting/FadeIn';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { type Mark, MarkedMessage } from './MarkedMessage';

type Props = {
  mark: 'good' | 'bad' | 'waiting';
  title: string;
  text: string;
  children: ReactNode;
};

const MARKS: Record<Props['mark'], Mark> = {
  good: { icon: 'check', ground: THEME_GREEN },
  bad: { icon: 'times', ground: WARNING_RED },
  waiting: { icon: 'hourglass-half', ground: '#FCA019' },
};

/** Shows how the sign-in at a retailer ended, with buttons for the next step. */
export const ConnectingOutcome = ({ mark, title, text, children }: Props) => (
  <FadeIn style={styles.screen}>
    <MarkedMessage mark={MARKS[mark]} title={title}>
      <Explanation>{text}</Explanation>
      <View style={styles.actions}>{children}</View>
    </MarkedMessage>
  </FadeIn>
);

const styles = StyleSheet.create({
  screen: { flex: 1 },
  actions: { alignItems: 'center', gap: 14, marginTop: 20, width: '100%' },
});
