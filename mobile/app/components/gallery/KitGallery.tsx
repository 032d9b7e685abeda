import { Fragment } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FAINT_GRAY, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { MAX_WEB_WIDTH } from '../../platform/screen/screenLimits';
import { SimpleHeader } from '../headers/SimpleHeader';
import { controls } from './controls';
import { displays } from './displays';
import { fields } from './fields';
import { frames } from './frames';
import type { GallerySection } from './gallerySection';
import { overlays } from './overlays';
import { pictures } from './pictures';
import { rows } from './rows';

const sections: GallerySection[] = [
  ...overlays,
  ...controls,
  ...fields,
  ...displays,
  ...pictures,
  ...rows,
  ...frames,
];

/** Shows all shared components in all their states, for developers. */
const KitGallery = () => (
  <View style={styles.screen}>
    <SimpleHeader bottomBorder title="Kit" />
    <ScrollView contentContainerStyle={styles.list} keyboardShouldPersistTaps="handled">
      {sections.map(({ title, pieces }) => (
        <Fragment key={title}>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <View style={styles.pieces}>
            {pieces.map(({ name, piece }) => (
              <View key={name} style={styles.piece}>
                <Text style={styles.name}>{name}</Text>
                {piece}
              </View>
            ))}
          </View>
        </Fragment>
      ))}
    </ScrollView>
  </View>
);

export default KitGallery;

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { alignSelf: 'center', maxWidth: MAX_WEB_WIDTH, padding: 16, width: '100%' },
  title: { ...TEXTS.page, paddingBottom: 12, paddingTop: 24 },
  pieces: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  piece: {
    borderColor: LINE_GRAY,
    borderRadius: 12,
    borderWidth: 1,
    flexBasis: 340,
    flexGrow: 1,
    gap: 8,
    maxWidth: '100%',
    padding: 12,
  },
  name: { color: FAINT_GRAY, fontFamily: 'Lato', fontSize: 12 },
});
