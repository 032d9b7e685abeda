import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { TEXTS } from '../../core/theme/texts';
import { isCameraAllowed } from '../../platform/pictures/imagePicker';
import { appState } from '../../platform/services/appState';
import {
  hasApplicationSettings,
  openApplicationSettings,
} from '../../platform/settings/systemSettings';
import { ThemeButtonOutline } from '../buttons/ThemeButton';
import { useOnMount } from '../hooks/useOnMount';

type Props = {
  /** What the user can do instead. */
  instead: string;
  /** Called when the user has allowed the camera in the phone's settings and comes back. */
  onAllowed: () => void;
  children: ReactNode;
};

/** Shown where the camera would be if there is none, or if the application may not use it. */
export function NoCamera({ instead, onAllowed, children }: Props) {
  useOnMount(() => {
    if (!hasApplicationSettings) return;
    return appState.onChange(async state => {
      if (state === 'active' && (await isCameraAllowed().catch(logError))) onAllowed();
    });
  });
  return (
    <View style={styles.room}>
      <Text style={styles.text}>
        {hasApplicationSettings ? 'The camera can’t be used yet.' : 'No camera found.'} {instead}
      </Text>
      {children}
      {hasApplicationSettings && (
        <ThemeButtonOutline
          onPress={() => openApplicationSettings().catch(logError)}
          text="Allow the camera"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', flex: 1, gap: 16, justifyContent: 'center', padding: 24 },
  text: { ...TEXTS.note, color: 'white', textAlign: 'center' },
});
