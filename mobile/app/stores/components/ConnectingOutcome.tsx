import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Explanation } from '../../components/sheets/Explanation';
import { FadeIn } from '../../components/waiting/FadeIn';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  mark: 'good' | 'bad' | 'waiting';
  title: string;
  text: string;
  children: ReactNode;
};

const MARKS: Record<
  Props['mark'],
  { name: ComponentProps<typeof FontAwesome>['name']; color: string }
> = {
  good: { name: 'check', color: THEME_GREEN },
  bad: { name: 'times', color: WARNING_RED },
  waiting: { name: 'hourglass-half', color: '#FCA019' },
};

/** Shows how the sign-in at a retailer ended, with buttons for the next step. */
export const ConnectingOutcome = ({ mark, title, text, children }: Props) => (
  <FadeIn style={styles.screen}>
    <ScrollView contentContainerStyle={styles.content}>
      <View style={[styles.mark, { backgroundColor: MARKS[mark].color }]}>
        <FontAwesome color="white" name={MARKS[mark].name} size={44} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Explanation>{text}</Explanation>
      <View style={styles.actions}>{children}</View>
    </ScrollView>
  </FadeIn>
);

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    alignItems: 'center',
    alignSelf: 'center',
    flexGrow: 1,
    gap: 18,
    justifyContent: 'center',
    maxWidth: 420,
    padding: 30,
    width: '100%',
  },
  mark: {
    alignItems: 'center',
    borderRadius: 48,
    height: 96,
    justifyContent: 'center',
    width: 96,
  },
  title: { ...TEXTS.page, textAlign: 'center' },
  actions: { alignItems: 'center', gap: 14, marginTop: 20, width: '100%' },
});
