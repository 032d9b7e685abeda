import { LinearGradient } from 'expo-linear-gradient';
import type { Ref } from 'react';
import { type HostInstance, Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { Explanation } from '../../components/sheets/Explanation';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { createMovement, Moving } from '../../platform/controls/movement';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';

type Props = { count: number; onComplete: () => void };

const CompleteButton = ({ count, onComplete }: Props) => (
  <ThemeButton
    onPress={onComplete}
    style={styles.button}
    text={`Add ${pluralize(count, 'Item')} to Pantry`}
    wide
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

/** The width at the right edge that belongs to the "add" button. */
const ADD_BUTTON = 92;

const APPEARING = createMovement({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  durationMs: 200,
});

/**
 * The same button at the lower edge of the screen, to the left of the "add" button. The list fades
 * out below it.
 */
export function PinnedCompleteButton(props: Props) {
  const { currentScreenWidth } = useScreenWidth();
  const besideColumn = Math.max(0, currentScreenWidth - MAX_MOBILE_WIDTH) / 2;
  return (
    <Moving.View pointerEvents="box-none" style={[styles.edge, APPEARING]}>
      <LinearGradient
        colors={['rgba(255, 255, 255, 0)', 'white']}
        locations={[0, 0.8]}
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
      />
      <View
        pointerEvents="box-none"
        style={[styles.pinned, { paddingRight: Math.max(ADD_BUTTON - besideColumn, 20) }]}
      >
        <CompleteButton {...props} />
      </View>
    </Moving.View>
  );
}

const styles = StyleSheet.create({
  section: { alignItems: 'center', gap: 10, paddingHorizontal: 20, paddingVertical: 24 },
  picture: { height: 90, width: 90 },
  title: TEXTS.title,
  inline: { alignSelf: 'stretch', marginTop: 8 },
  button: { marginTop: 0 },
  edge: {
    bottom: 0,
    left: 0,
    paddingBottom: 23,
    paddingTop: 27,
    position: 'absolute',
    right: 0,
  },
  pinned: { ...COLUMN, paddingLeft: 20 },
});
