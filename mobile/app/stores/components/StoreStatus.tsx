import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import type { Maybe } from '../../core/utils/maybe';

const GREY = { text: '#1D2939', background: '#EAECF0', dot: '#1D2939', arrow: '#1D2939' };
const AMBER = { text: '#985513', background: '#FFFAEB', dot: '#FD8E1F', arrow: '#FD8E1F' };
const RED = { text: '#971022', background: '#FEF3F2', dot: '#FB1B38', arrow: '#FB1B38' };
const GREEN = { text: '#075236', background: '#CFF5E7', dot: '#24DB96', arrow: '#11CD86' };

const LABELS: Record<string, { label: string; look: typeof GREY }> = {
  Checking: { label: 'Connecting...', look: AMBER },
  Unknown: { label: 'Connecting...', look: AMBER },
  Invalid: { label: 'Invalid Credentials. Update', look: RED },
  Waiting: { label: 'Waiting', look: AMBER },
  'Not Connected': { label: 'Device Not Connected', look: AMBER },
  Verified: { label: 'Connected', look: GREEN },
};

type Props = {
  status?: Maybe<string>;
  /** No user can import from this retailer at the moment. */
  imapiBroken?: Maybe<boolean>;
  showArrow?: boolean;
  showLinkAccount?: boolean;
};

const Arrow = ({ color }: { color: string }) => (
  <FontAwesome color={color} name="angle-right" size={18} />
);

/** The status of the household's connection to a retailer on this device. */
export function StoreStatus({ status, imapiBroken, showArrow, showLinkAccount }: Props) {
  if (!status) {
    if (!showLinkAccount) return null;
    return (
      <View style={styles.row}>
        <Text style={styles.link}>Link Account</Text>
        <Arrow color={GREEN.arrow} />
      </View>
    );
  }
  const { label, look } = imapiBroken
    ? { label: 'Temporary Outage', look: GREY }
    : (LABELS[status] ?? { label: status, look: RED });
  return (
    <View style={styles.row}>
      <View style={[styles.pill, { backgroundColor: look.background }]}>
        <View style={[styles.dot, { backgroundColor: look.dot }]} />
        <Text numberOfLines={1} style={[styles.label, { color: look.text }]}>
          {label}
        </Text>
      </View>
      {showArrow && <Arrow color={look.arrow} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1, gap: 8 },
  link: { color: GREEN.arrow, fontFamily: 'Lato-Bold', fontSize: 14 },
  pill: {
    alignItems: 'center',
    borderRadius: 20,
    flexDirection: 'row',
    flexShrink: 1,
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 5,
  },
  dot: { borderRadius: 4, height: 8, width: 8 },
  label: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 12 },
});
