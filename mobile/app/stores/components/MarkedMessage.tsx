import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

export type Mark = {
  icon: ComponentProps<typeof FontAwesome>['name'];
  color?: string;
  ground: string;
};

type Props = { mark: Mark; title: string; children: ReactNode };

/** A message in the middle of the screen, below a round mark. */
export const MarkedMessage = ({ mark, title, children }: Props) => (
  <ScrollView contentContainerStyle={styles.content}>
    <View style={[styles.mark, { backgroundColor: mark.ground }]}>
      <FontAwesome color={mark.color ?? 'white'} name={mark.icon} size={44} />
    </View>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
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
});
