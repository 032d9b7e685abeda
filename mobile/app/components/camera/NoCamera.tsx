import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { TEXTS } from '../../core/theme/texts';
import {
  hasApplicationSettings,
  openApplicationSettings,
} from '../../platform/settings/systemSettings';
import { ThemeButtonOutline } from '../buttons/ThemeButton';

type Props = {
  /** What the user can do instead. */
  instead?: string;
  children: ReactNode;
};

/** Shown where the camera would be if there is none, or if the application may not use it. */
export const NoCamera = ({ instead = '', children }: Props) => (
  <View style={styles.room}>
    <Text style={styles.text}>{`There is no camera that can be used here. ${instead}`.trim()}</Text>
    {children}
    {hasApplicationSettings && (
      <ThemeButtonOutline
        onPress={() => openApplicationSettings().catch(logError)}
        text="Allow the camera"
      />
    )}
  </View>
);

const styles = StyleSheet.create({
  room: { alignItems: 'center', flex: 1, gap: 16, justifyContent: 'center', padding: 24 },
  text: { ...TEXTS.note, color: 'white', textAlign: 'center' },
});
