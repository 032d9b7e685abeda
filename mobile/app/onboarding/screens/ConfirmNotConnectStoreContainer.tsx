import { Fragment } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonOutlineSecondary } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { FadeIn } from '../../components/waiting/FadeIn';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';

const BENEFITS = [
  {
    text: 'Automatically import purchases to your Larderix Pantry',
    picture: require('../../../assets/icons/onboarding/pantry.png'),
  },
  {
    text: 'Save time with connected shopping carts',
    picture: require('../../../assets/icons/onboarding/cart.png'),
  },
  {
    text: 'Save money with real-time pricing while you build your list',
    picture: require('../../../assets/icons/onboarding/receipt.png'),
  },
];

/** Explains the advantages of a store connection before the user sets up the pantry by hand. */
export default function ConfirmNotConnectStoreContainer({
  navigation,
}: ScreenProps<'ConfirmNotConnectStoreContainer'>) {
  const { isWideScreen } = useScreenWidth(false);
  const centred = isWideScreen && styles.centred;
  return (
    <View style={styles.screen}>
      <SimpleHeader />
      <ScrollView contentContainerStyle={[styles.page, isWideScreen && styles.widePage]}>
        <FadeIn delayMs={500} style={isWideScreen && styles.wideTitles}>
          <Text accessibilityRole="header" style={[styles.title, centred]}>
            Are you sure you don’t want to connect a store?
          </Text>
          <Text style={[styles.subtitle, centred]}>You’ll miss out on the best experience</Text>
        </FadeIn>
        <View style={[styles.benefits, isWideScreen && styles.wideBenefits]}>
          {BENEFITS.map(({ text, picture }, position) => (
            <Fragment key={text}>
              {position > 0 && (
                <FadeIn
                  delayMs={1000 * position + 500}
                  style={isWideScreen ? styles.wideLine : styles.line}
                />
              )}
              <FadeIn
                delayMs={1000 * (position + 1)}
                style={isWideScreen ? styles.wideBenefit : styles.benefit}
              >
                <View style={styles.circle}>
                  <Image accessible={false} source={picture} style={styles.picture} />
                </View>
                <Text style={[styles.text, isWideScreen ? styles.centred : styles.beside]}>
                  {text}
                </Text>
              </FadeIn>
            </Fragment>
          ))}
        </View>
        <FadeIn delayMs={1000 * (BENEFITS.length + 1)}>
          <Text style={[styles.claim, centred]}>
            67% of users that connect a store report Larderix saves them 2+ hours per week
          </Text>
        </FadeIn>
      </ScrollView>
      <View style={[styles.buttons, isWideScreen && styles.wideButtons]}>
        <ThemeButton onPress={navigation.goBack} text="Connect a store" />
        <ThemeButtonOutlineSecondary
          onPress={() => navigation.navigate('ChoosePantryPathContainer')}
          text="Continue manually"
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  page: { paddingHorizontal: 16 },
  widePage: { alignItems: 'center', flexGrow: 1, justifyContent: 'center' },
  wideTitles: { maxWidth: 450 },
  title: TEXTS.page,
  subtitle: { ...TEXTS.note, marginTop: 8 },
  benefits: { marginVertical: 32 },
  wideBenefits: { alignItems: 'flex-start', flexDirection: 'row', maxWidth: 850, width: '100%' },
  benefit: { alignItems: 'center', flexDirection: 'row', gap: 24 },
  wideBenefit: { alignItems: 'center', flex: 1, gap: 25 },
  // On the line between the centres of the circles.
  line: { backgroundColor: 'black', height: 20, marginLeft: 31.5, width: 1 },
  wideLine: { backgroundColor: 'black', height: 1, marginTop: 31.5, width: 64 },
  circle: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderRadius: 32,
    boxShadow: '0 2px 10px rgba(16, 24, 40, 0.12)',
    height: 64,
    justifyContent: 'center',
    width: 64,
  },
  picture: { height: 32, width: 32 },
  text: TEXTS.name,
  beside: { flex: 1 },
  claim: { ...TEXTS.aside, paddingBottom: 16 },
  centred: { textAlign: 'center' },
  buttons: { gap: 12, minHeight: 140, padding: 16 },
  wideButtons: {
    alignSelf: 'center',
    flexDirection: 'row',
    minHeight: 82,
    maxWidth: 600,
    width: '100%',
  },
});
