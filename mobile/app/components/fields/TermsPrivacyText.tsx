import { Linking, StyleSheet, Text } from 'react-native';
import { TEXT_SOFT } from '../../core/theme/colors';
import { settings } from '../../platform/settings/settings';

const openPage = (path: string) => Linking.openURL(`${settings.websiteUrl}${path}`);

const onOpenTermsAndConditions = () => openPage('/terms-of-use');
const onOpenPrivacyPolicy = () => openPage('/privacy-policy');

export const TermsPrivacyText = () => (
  <Text style={styles.text}>
    By continuing you agree to our{' '}
    <Text accessibilityRole="link" onPress={onOpenTermsAndConditions} style={styles.link}>
      Terms
    </Text>
    {' & '}
    <Text accessibilityRole="link" onPress={onOpenPrivacyPolicy} style={styles.link}>
      Privacy Policy
    </Text>
    .
  </Text>
);

const styles = StyleSheet.create({
  text: {
    color: TEXT_SOFT,
    fontFamily: 'Lato-Regular',
    fontSize: 12,
    lineHeight: 17,
    marginHorizontal: 20,
    marginTop: 25,
    textAlign: 'center',
  },
  link: { fontFamily: 'Lato-Bold' },
});
