/*
 * Shows how much of the household's purchases counts as HSA or FSA eligible, and explains how to
 * claim it. The two amounts come from the user's household and the store names from the store
 * connections, so each may arrive on its own. The title uses a font that is loaded when the screen
 * first opens, and stays invisible until that attempt has ended.
 */
import { Gloock_400Regular } from '@expo-google-fonts/gloock/400Regular';
import { useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOnMount } from '../../components/hooks/useOnMount';
import { logError } from '../../core/logging/log';
import { GREEN_GROUND } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { useUser } from '../../core/user/useUser';
import { inDollars } from '../../core/utils/numbers';
import { enumerate } from '../../core/utils/text';
import { loadFont } from '../../platform/startUp/loadFonts';
import {
  type StoreConnectionsQuery,
  useStoreConnections,
} from '../../retailers/catalog/useStoreConnections';
import { shownStatusOf } from '../../retailers/connectionStatus';

const DARK_GREEN = '#2B5240';

/**
 * Names each store once, even if several connections to it are verified: verified connections to
 * A, B and A give A and B. Connections with another status are left out. When no name remains, the
 * general phrase keeps the sentence on the screen complete.
 */
function getStoreConnectionNames({ usersStoreConnections }: StoreConnectionsQuery) {
  const verified = (usersStoreConnections?.edges ?? [])
    .filter(({ node }) => shownStatusOf(node) === 'Verified')
    .map(({ node }) => node.store.name);
  return enumerate([...new Set(verified)]) || 'your connected stores';
}

/**
 * An amount that is null or not yet known is shown as zero dollars. Long amounts shrink to stay on
 * one line, since two totals share the width.
 */
const Total = ({ amount, name }: { amount?: number | null; name: string }) => (
  <View style={styles.total}>
    <Text adjustsFontSizeToFit numberOfLines={1} style={styles.amount}>
      {inDollars(amount ?? 0)}
    </Text>
    <Text style={styles.amountName}>{name}</Text>
  </View>
);

/**
 * Kept outside the component so that later visits reuse the same promise instead of loading the
 * font again.
 */
let titleFont: Promise<void> | undefined;

/** Returns true when the title's font has loaded, or can't be loaded. */
function useTitleFont() {
  // Starts as false on every visit. If the font was loaded earlier, the settled promise sets it to
  // true right after mounting.
  const [isReady, setReady] = useState(false);
  useOnMount(() => {
    // The catch belongs to the stored promise, so a failed load also resolves and the title
    // appears in a fallback font. The failure is kept as well: while the app runs, later visits
    // don't try again.
    titleFont ??= loadFont('Gloock', Gloock_400Regular).catch(logError);
    titleFont.then(() => setReady(true));
  });
  return isReady;
}

/** Lists purchases that a health savings or flexible spending account may refund. */
export default function HSAContainer() {
  // Undefined until the user is known, which is why both amounts below are read with optional
  // chaining.
  const household = useUser()?.household;
  const storeConnections = useStoreConnections();

  // The title is hidden through its opacity and not removed, so it keeps its place and the totals
  // below don't jump when it appears.
  const hasTitleFont = useTitleFont();

  return (
    <View style={styles.screen}>
      <SimpleHeader
        backgroundColor={GREEN_GROUND}
        title="HSA/FSA Reimbursement"
        titleStyle={styles.header}
      />
      {/* Nothing inside takes the focus, so keys could not scroll it otherwise. */}
      <ScrollView contentContainerStyle={styles.body} tabIndex={0}>
        <Text accessibilityRole="header" style={[styles.title, !hasTitleFont && styles.waiting]}>
          Maximize Your HSA/FSA Reimbursement
        </Text>
        <View style={styles.totals}>
          <Total amount={household?.totalQmePurchaseValue} name="HSA ELIGIBLE" />
          <View style={styles.divider} />
          <Total amount={household?.annualQmePurchaseValue} name="FSA ELIGIBLE" />
        </View>
        <Text style={styles.text}>
          The amounts shown above are IRS-approved medical expenses we identified in your purchase
          history at {getStoreConnectionNames(storeConnections)}. Many everyday products like
          sunscreen, cold and allergy medicine and personal care products qualify but are never
          claimed.
        </Text>
        <Image
          accessibilityLabel="Remitra"
          source={require('../../../assets/images/remitra.png')}
          style={styles.logo}
        />
        <Text style={styles.text}>
          Our new service, Remitra, streamlines the reimbursement process for your health savings
          account (HSA) or flexible spending account (FSA).{'\n\n'}It provides a detailed report
          that you can file with your provider to claim some or all of the amount displayed above.
          It only take a few minutes to review and file your report and get cash back today.
        </Text>
        <Text style={[styles.text, styles.hint]}>
          Connect all the stores you shop at to Larderix for the maximum reimbursement.
        </Text>
      </ScrollView>
    </View>
  );
}

/**
 * The family name 'Gloock' must match the name passed to loadFont, or the title would not get that
 * font.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: GREEN_GROUND, flex: 1 },
  header: { color: DARK_GREEN },
  body: { ...COLUMN, paddingBottom: 120, paddingHorizontal: 16 },
  title: {
    color: DARK_GREEN,
    fontFamily: 'Gloock',
    fontSize: 30,
    lineHeight: 38,
    marginTop: 15,
    textAlign: 'center',
  },
  // It would change its font while one reads.
  waiting: { opacity: 0 },
  totals: {
    backgroundColor: 'white',
    borderRadius: 16,
    flexDirection: 'row',
    marginVertical: 24,
    paddingVertical: 20,
  },
  total: { alignItems: 'center', flex: 1, paddingHorizontal: 8 },
  amount: { color: DARK_GREEN, fontFamily: 'Lato-Black', fontSize: 24 },
  amountName: { color: DARK_GREEN, fontFamily: 'Lato-Bold', fontSize: 12, marginTop: 6 },
  divider: { backgroundColor: '#CFE5DA', width: 1 },
  text: { color: DARK_GREEN, fontFamily: 'Lato', fontSize: 16, lineHeight: 24 },
  logo: { height: 33, marginVertical: 24, width: 121 },
  hint: { fontFamily: 'Lato-Italic', marginTop: 24 },
});
