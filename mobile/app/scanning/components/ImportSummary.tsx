import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';

type Props = {
  itemCount: number;
  /** A text in capitals, such as the store's name. */
  detail?: string;
  /** Shown at the right end, such as a logo or the receipt's total. */
  children?: ReactNode;
};

/** Shown above the list of products. It tells how many of them can be imported. */
export const ImportSummary = ({ itemCount, detail, children }: Props) => (
  <>
    <View style={styles.summary}>
      <View style={styles.texts}>
        <Text style={TEXTS.page}>{pluralize(itemCount, 'item')}</Text>
        {!!detail && <Text style={TEXTS.group}>{detail}</Text>}
      </View>
      {children}
    </View>
    <InfoBanner style={styles.banner} text="Select the items you’d like to add to your pantry." />
  </>
);

const styles = StyleSheet.create({
  summary: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingTop: 8,
  },
  texts: { flexShrink: 1, gap: 3 },
  banner: { marginHorizontal: 20, marginVertical: 12 },
});
