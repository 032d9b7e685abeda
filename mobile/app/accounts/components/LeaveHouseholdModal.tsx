import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import { Explanation } from '../../components/common/Explanation';
import Loading from '../../components/common/Loading';
import { SheetTitle } from '../../components/common/SheetTitle';
import {
  ThemeButton,
  ThemeButtonOutline,
  ThemeButtonText,
} from '../../components/common/ThemeButton';
import { useIsOpen } from '../../components/common/useIsOpen';
import { closeModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { showFailure } from '../../core/toast/failures';
import { type WithLeaveHousehold, withLeaveHouseholdMutation } from '../catalog/withHousehold';

function LeaveHousehold({ leaveHouseholdMutation }: WithLeaveHousehold) {
  const [loading, setLoading] = useState(false);
  const isOpen = useIsOpen();
  const dispatch = useDispatch();
  const onDismiss = () => dispatch(closeModal());

  const onJoin = () => {
    NavigationService.navigate('HouseholdInviteCodeContainer');
    onDismiss();
  };

  const onCreate = async () => {
    setLoading(true);
    try {
      await leaveHouseholdMutation();
    } catch (error) {
      showFailure(error);
    }
    if (isOpen.current) onDismiss();
  };

  return (
    <BottomPanel onPressOutside={onDismiss} style={styles.card}>
      <SheetTitle>Leave the household?</SheetTitle>
      <Explanation style={styles.text}>
        Would you like to create a new empty household or join a different one?
      </Explanation>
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
        <ThemeButtonText onPress={onDismiss} style={styles.dismiss} text="Dismiss" />
      )}
    </BottomPanel>
  );
}

/** Where to go from here: into somebody else's household, or a new one. */
export const LeaveHouseholdModal = Object.assign(withLeaveHouseholdMutation(LeaveHousehold), {
  displayName: 'LeaveHouseholdModal',
});

const styles = StyleSheet.create({
  card: { height: 320, paddingBottom: 20 },
  text: { alignSelf: 'center', marginTop: 20, paddingHorizontal: 20 },
  buttons: { flex: 1, flexDirection: 'row', gap: 12, paddingHorizontal: 20 },
  button: { flex: 1, height: 50 },
  dismiss: { paddingVertical: 12 },
  loading: { flex: 0, margin: 0, minHeight: 41 },
});
