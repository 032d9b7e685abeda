import { StyleSheet, View } from 'react-native';
import {
  ThemeButton,
  ThemeButtonOutline,
  ThemeButtonText,
} from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { alert } from '../../platform/controls/alert';

type Props = {
  storeName: string;
  /** A housemate's account isn't used on this device, so it can only be deleted for everybody. */
  isOwner: boolean;
  onContinue: (isOnlyHere: boolean) => void;
};

/** Asks whether to delete the connection on this device only, or on all. */
export function DeleteStoreConnectionModal({ storeName, isOwner, onContinue }: Props) {
  const { closeSheet } = useSheet();

  const ask = (title: string, message: string, text: string, isOnlyHere: boolean) =>
    alert(title, message, [
      { text: 'No, go back' },
      {
        text,
        style: 'cancel',
        onPress: () => {
          closeSheet();
          onContinue(isOnlyHere);
        },
      },
    ]);

  return (
    <BottomPanel onPressOutside={closeSheet}>
      <SheetTitle>How would you like to proceed with your {storeName} Store Connection?</SheetTitle>
      <View style={styles.choices}>
        {isOwner && (
          <ThemeButton
            onPress={() =>
              ask(
                `Unlink your ${storeName} connection?`,
                'This might delay your purchase imports',
                'Unlink it',
                true,
              )
            }
            text="Unlink for Current Device Only"
            wide
          />
        )}
        <ThemeButtonOutline
          color={WARNING_RED}
          onPress={() =>
            ask(
              `Delete your connection to ${storeName}?`,
              'This will stop your purchase imports',
              'Delete it',
              false,
            )
          }
          text="Delete for all Devices"
          wide
        />
        <ThemeButtonText onPress={closeSheet} text="Cancel" />
      </View>
    </BottomPanel>
  );
}
DeleteStoreConnectionModal.displayName = 'DeleteStoreConnectionModal';

const styles = StyleSheet.create({ choices: { gap: 14, padding: 20 } });
