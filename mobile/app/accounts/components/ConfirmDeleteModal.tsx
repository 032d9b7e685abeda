import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { track } from '../../core/analytics/track';
import { whileDeletingAccount } from '../../core/data/connection';
import { send } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import { statePersistor } from '../../core/store/appStore';
import { WARNING_RED } from '../../core/theme/colors';
import { refetchUserQuerySilent } from '../../core/user/currentUser';
import { DELETE_ACCOUNT_MUTATION } from '../catalog/deleteAccountCatalog';

type Props = {
  /** Called after the deletion. */
  onLogout: () => void;
};

/** Asks the user to type a confirmation before the account is deleted. */
export function ConfirmDeleteModal({ onLogout }: Props) {
  const [confirm, setConfirm] = useState('');
  const [confirmError, setConfirmError] = useState(false);
  const [loading, setLoading] = useState(false);
  const keyboardHeight = useKeyboardHeight();
  const { closeSheet } = useSheet();

  const onChange = (text: string) => {
    setConfirm(text);
    setConfirmError(false);
  };

  const onProceed = async () => {
    if (loading) return;
    if (confirm.toUpperCase() !== 'DELETE') {
      setConfirmError(true);
      return;
    }
    setLoading(true);
    const isDeleted = await whileDeletingAccount(async () => {
      if (!(await send(DELETE_ACCOUNT_MUTATION, {}))) return false;
      track('DELETE_ACCOUNT');
      await statePersistor.forgetWork().catch(logError);
      onLogout();
      return true;
    });
    closeSheet();
    // If only the answer got lost, this ends the session.
    if (!isDeleted) refetchUserQuerySilent();
  };

  return (
    <BottomPanel onPressOutside={closeSheet} style={{ height: keyboardHeight > 0 ? '95%' : '67%' }}>
      <SheetTitle>
        Enter <Text style={styles.word}>delete</Text> in the textfield below
      </SheetTitle>
      <View style={styles.form}>
        <ThemeTextInput
          accessibilityLabel="Enter delete"
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus
          error={confirmError}
          errorUnderline
          onChangeText={onChange}
          onSubmitEditing={onProceed}
          placeholder="delete"
          returnKeyType="done"
          value={confirm}
        />
        {loading ? (
          <Loading style={styles.loading} />
        ) : (
          <View style={styles.buttons}>
            <ThemeButton onPress={onProceed} style={styles.delete} text="Delete" wide />
            <ThemeButtonText
              onPress={closeSheet}
              style={styles.cancel}
              text="Cancel"
              textStyle={styles.cancelText}
            />
          </View>
        )}
      </View>
    </BottomPanel>
  );
}

ConfirmDeleteModal.displayName = 'ConfirmDeleteModal';

const styles = StyleSheet.create({
  word: { fontFamily: 'Lato-Italic' },
  form: { padding: 20 },
  loading: { flex: 0, marginTop: 40 },
  buttons: { marginTop: 30 },
  delete: { backgroundColor: WARNING_RED },
  cancel: { marginTop: 10, paddingVertical: 12 },
  cancelText: { color: WARNING_RED },
});
