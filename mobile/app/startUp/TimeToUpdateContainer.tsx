import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../components/buttons/ThemeButton';
import { Explanation } from '../components/sheets/Explanation';
import { TEXTS } from '../core/theme/texts';
import { installNewVersion } from '../platform/startUp/installNewVersion';

const openStore = () =>
  installNewVersion().catch(() => {
    // Without an app store on the device nothing opens, and the button can be pressed again.
  });

/** Can't be closed, because this version can no longer talk to the back end. */
export const TimeToUpdateContainer = () => (
  <View style={styles.screen}>
    <Image source={require('../../assets/icons/update-icon.png')} style={styles.icon} />
    <Text accessibilityRole="header" style={styles.title}>
      Time to Update!
    </Text>
    <Explanation style={styles.text}>
      Larderix has added lots of new features and you need to update your app to be able to use
      them.
    </Explanation>
    <ThemeButton onPress={openStore} style={styles.button} text="Update Larderix" />
  </View>
);
TimeToUpdateContainer.displayName = 'TimeToUpdateContainer';

const styles = StyleSheet.create({
  screen: {
    alignItems: 'center',
    backgroundColor: 'white',
    flex: 1,
    justifyContent: 'center',
    padding: 30,
  },
  icon: { height: 75, width: 75 },
  title: { ...TEXTS.page, marginTop: 20 },
  text: { marginVertical: 20, maxWidth: 320 },
  button: { width: 200 },
});
