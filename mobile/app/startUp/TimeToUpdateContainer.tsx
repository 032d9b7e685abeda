import { Image, StyleSheet, Text, View } from 'react-native';
import { Explanation } from '../components/common/Explanation';
import { ThemeButton } from '../components/common/ThemeButton';
import { TEXTS } from '../core/theme/texts';
import { installNewVersion } from '../platform/installNewVersion';

const openStore = () =>
  installNewVersion().catch(() => {
    // Without a store on the device there is nothing to open; the button can be pressed again.
  });

/** Has no way out: this version can't talk to the back end any more. */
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
