import {
  Image,
  type ImageSourcePropType,
  ScrollView,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
} from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { FadeIn } from '../../components/waiting/FadeIn';
import { GREEN_TEXT, LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Path = {
  picture: ImageSourcePropType;
  text: string;
  subtitle?: string;
  /** Shows the subtitle in green, as a recommendation. */
  subtitleGreen?: boolean;
  onPress: () => void;
};

function ChoosePathOption({
  picture,
  text,
  subtitle,
  subtitleGreen,
  onPress,
  isWideScreen,
}: Path & { isWideScreen: boolean }) {
  return (
    <TouchableOpacity
      accessibilityLabel={text}
      accessibilityRole="button"
      activeOpacity={0.6}
      onPress={onPress}
      style={[styles.option, isWideScreen ? styles.tile : styles.row]}
    >
      <Image accessible={false} resizeMode="contain" source={picture} style={styles.picture} />
      <View style={!isWideScreen && styles.rowTexts}>
        <Text style={[styles.text, isWideScreen && styles.centred]}>{text}</Text>
        {!!subtitle && (
          <Text
            style={[
              styles.subtitle,
              subtitleGreen && styles.subtitleGreen,
              isWideScreen && styles.centred,
            ]}
          >
            {subtitle}
          </Text>
        )}
      </View>
    </TouchableOpacity>
  );
}

type Props = {
  /** A small text above the title. */
  headerSubtitle?: string;
  title: string;
  subtitle?: string;
  paths: Path[];
};

/**
 * A question with a few large answers. They are rows in a narrow window, and tiles side by side in
 * a wide one.
 */
export function PathChoice({ headerSubtitle, title, subtitle, paths }: Props) {
  const { isWideScreen } = useScreenWidth(false);
  const centred = isWideScreen && styles.centred;
  return (
    <ScrollView contentContainerStyle={[styles.page, isWideScreen && styles.widePage]}>
      <FadeIn style={isWideScreen && styles.wideTitles}>
        {!!headerSubtitle && <Text style={[styles.headerSubtitle, centred]}>{headerSubtitle}</Text>}
        <Text accessibilityRole="header" style={[styles.title, centred]}>
          {title}
        </Text>
        {!!subtitle && <Text style={[styles.explanation, centred]}>{subtitle}</Text>}
      </FadeIn>
      <FadeIn delayMs={500} style={[styles.paths, isWideScreen && styles.widePaths]}>
        {paths.map(path => (
          <ChoosePathOption key={path.text} {...path} isWideScreen={isWideScreen} />
        ))}
      </FadeIn>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: 16, paddingBottom: 32 },
  widePage: { alignItems: 'center', flexGrow: 1, justifyContent: 'center' },
  wideTitles: { maxWidth: 500 },
  headerSubtitle: { ...TEXTS.note, marginBottom: 16 },
  title: TEXTS.page,
  explanation: { ...TEXTS.note, marginTop: 8 },
  paths: { gap: 13, marginTop: 40 },
  widePaths: { flexDirection: 'row', gap: 30, maxWidth: 780, width: '100%' },
  option: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: LINE_GRAY,
    borderRadius: 6,
    borderWidth: 1,
    boxShadow: '0 2px 6px rgba(16, 24, 40, 0.08)',
  },
  row: { flexDirection: 'row', minHeight: 90, paddingRight: 16, paddingVertical: 12 },
  tile: { flex: 1, gap: 20, justifyContent: 'center', minHeight: 180, padding: 16 },
  picture: { height: 40, marginHorizontal: 24, width: 40 },
  rowTexts: { flex: 1 },
  text: TEXTS.name,
  subtitle: { ...TEXTS.note, marginTop: 2 },
  subtitleGreen: { color: GREEN_TEXT, fontFamily: 'Lato-Bold' },
  centred: { textAlign: 'center' },
});
