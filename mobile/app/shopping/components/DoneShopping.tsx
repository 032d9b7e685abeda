import { LinearGradient } from 'expo-linear-gradient';
import type { Ref } from 'react';
import { type HostInstance, Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { createMovement, Moving } from '../../platform/controls/movement';

type Props = { count: number; onComplete: () => void };

const CompleteButton = ({ count, onComplete }: Props) => (
  <ThemeButton
    onPress={onComplete}
    style={styles.button}
    text={`Add ${pluralize(count, 'Item')} to Pantry`}
  />
);

export const DoneShopping = ({ buttonRef, ...props }: Props & { buttonRef: Ref<HostInstance> }) => (
  <View style={styles.section}>
    <Image
      source={require('../../../assets/icons/shoppingList/done-shopping.webp')}
      style={styles.picture}
    />
    <Text accessibilityRole="header" style={styles.title}>
      Done Shopping?
    </Text>
    <Explanation>Add checked items from your shopping list to your pantry</Explanation>
    <View ref={buttonRef} style={styles.inline}>
      <CompleteButton {...props} />
    </View>
  </View>
);

const APPEARING = createMovement({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  durationMs: 200,
});

/** Fades out the list below the buttons, so that nobody misreads a row whose amount is covered. */
export const LowerEdge = () => (
  <LinearGradient
    colors={['rgba(255, 255, 255, 0)', 'white']}
    locations={[0, 0.8]}
    pointerEvents="none"
    style={styles.edge}
  />
);

/** The same button at the lower edge of the screen, to the left of the "add" button. */
export const PinnedCompleteButton = (props: Props) => (
  <Moving.View pointerEvents="box-none" style={[styles.pinned, APPEARING]}>
    <CompleteButton {...props} />
  </Moving.View>
);

const styles = StyleSheet.create({
  section: { alignItems: 'center', gap: 10, paddingHorizontal: 20, paddingVertical: 24 },
  picture: { height: 90, width: 90 },
  title: TEXTS.title,
  inline: { alignSelf: 'stretch', marginTop: 8 },
  button: { flexGrow: 0, minHeight: 50, marginTop: 0, width: '100%' },
  edge: { bottom: 0, height: 100, left: 0, position: 'absolute', right: 0 },
  pinned: { bottom: 23, left: 20, position: 'absolute', right: 92 },
});
