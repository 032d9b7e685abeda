import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ThemeButton,
  ThemeButtonOutline,
  ThemeButtonText,
} from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { useUser } from '../../core/user/useUser';
import { leaveHousehold } from '../catalog/householdCatalog';

/** Asks a user who leaves the household whether to join another one or start a new one. */
export function LeaveHouseholdModal() {
  const [loading, setLoading] = useState(false);
  const { closeSheet } = useSheet();
  const livesAlone = useUser()?.household?.users.edges.length === 1;

  const onJoin = () => {
    NavigationService.navigate('HouseholdInviteCodeContainer');
    closeSheet();
  };

  const onCreate = async () => {
    setLoading(true);
    try {
      await leaveHousehold();
      // The list of members looks as before. Whoever leaves others is told what came along.
      if (livesAlone) ToastService.showToast('You have a new, empty household');
    } catch (error) {
      showFailure(error);
    }
    closeSheet();
  };

  return (
    <BottomPanel onPressOutside={closeSheet} style={styles.card}>
      <SheetTitle>Leave the household?</SheetTitle>
      <Explanation style={styles.text}>
        Would you like to create a new empty household or join a different one?
      </Explanation>
      {livesAlone && (
        <Explanation style={styles.warning}>
          If you create a new one, your pantry, shopping list and plans are deleted.
        </Explanation>
      )}
      <View style={styles.buttons}>
        {!loading && (
          <>
            <ThemeButtonOutline onPress={onJoin} style={styles.button} text="Join different" />
            <ThemeButton onPress={onCreate} style={styles.button} text="Create new" />
          </>
        )}
      </View>
      {loading ? (
        <Loading style={styles.loading} />
      ) : (
        <ThemeButtonText onPress={closeSheet} style={styles.dismiss} text="Dismiss" />
      )}
    </BottomPanel>
  );
}

LeaveHouseholdModal.displayName = 'LeaveHouseholdModal';

const styles = StyleSheet.create({
  card: { minHeight: 320, paddingBottom: 20 },
  text: { alignSelf: 'center', marginTop: 20, paddingHorizontal: 20 },
  warning: { alignSelf: 'center', marginBottom: 24, marginTop: 12, paddingHorizontal: 20 },
  buttons: { flex: 1, flexDirection: 'row', gap: 12, paddingHorizontal: 20 },
  button: { flex: 1, minHeight: 50 },
  dismiss: { paddingVertical: 12 },
  loading: { flex: 0, margin: 0, minHeight: 41 },
});
