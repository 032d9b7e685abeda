import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { applicationVersion } from '../../platform/settings/applicationVersion';
import { settings } from '../../platform/settings/settings';
import { getInstalledUpdate } from '../../platform/startUp/scriptUpdates';
import { pageCache } from '../../platform/storage/pageCache';
import { Logo } from '../components/Logo';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import { onEmailLarderix } from '../emailSupport';

const TAPS_TO_GAME = 10;

const MISSION = `Larderix's mission is to help you eat well with the food you have. 

Our goal is to simplify meal planning and grocery shopping by combining the intelligence of a personal chef, personal shopper, and nutritionist into a service that helps you reach your goals.`;

/** Returns the version, and the label of the script update if one is running. */
function useVersion() {
  const [version, setVersion] = useState(applicationVersion ?? '');
  useEffect(() => {
    getInstalledUpdate()
      .then(update => {
        if (update?.appVersion) setVersion(`${update.appVersion}.${update.label}`);
      })
      .catch(logError);
  }, []);
  return version;
}

export default function About({ navigation }: ScreenProps<'About'>) {
  const version = useVersion();
  const taps = useRef(0);

  const openPage = (path = '') =>
    navigation.navigate('WebViewContainer', { url: `${settings.websiteUrl}${path}` });

  const onVersionTap = () => {
    taps.current = (taps.current + 1) % TAPS_TO_GAME;
    if (taps.current === 0) navigation.navigate('OfflinePlayContainer');
  };

  return (
    <SettingsPage title="About">
      <View style={styles.logo}>
        <Logo />
      </View>
      <Text style={styles.mission}>{MISSION}</Text>
      <Text accessibilityRole="link" onPress={() => openPage()} style={styles.link}>
        {settings.websiteUrl.replace(/^https?:\/\//, '')}
      </Text>
      <SettingsRow hideArrow name="Privacy Policy" onPress={() => openPage('/privacy-policy')} />
      <SettingsRow hideArrow name="Contact" onPress={onEmailLarderix} />
      {pageCache.exists && (
        <SettingsRow hideArrow name="Clear Webview Cache" onPress={pageCache.clear} />
      )}
      <Text onPress={onVersionTap} style={styles.version} suppressHighlighting>
        Running app version {version}
      </Text>
      <pageCache.Holder uri={settings.websiteUrl} />
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  logo: { alignItems: 'center', marginVertical: 30 },
  mission: { ...TEXTS.text, lineHeight: 22, marginHorizontal: 20 },
  link: {
    ...TEXTS.command,
    alignSelf: 'flex-start',
    marginBottom: 20,
    marginHorizontal: 20,
    marginTop: 15,
  },
  version: { ...TEXTS.note, padding: 20, textAlign: 'center' },
});
