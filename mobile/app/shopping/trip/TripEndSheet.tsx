import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { useSheet } from '../../core/sheets';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { StoreLogo } from './StoreLogo';

type Props = {
  store: StoreNode;
  /** Missing until the import has started. */
  title?: string;
  text: string;
  onAgree?: () => void;
  /** Missing if there is nothing to disagree with. */
  otherButton?: string;
  onOtherPress?: () => void;
};

/** Explains at the end of a trip how the purchases get into the pantry. */
export function TripEndSheet({ store, title, text, onAgree, ...other }: Props) {
  const dispatch = useDispatch();
  const { closeSheet } = useSheet();
  const onClose = () => {
    onAgree?.();
    closeSheet();
    dispatch(startOnboardingStep('RATE_APP', { analyticsAction: 'IMPORT_PURCHASES' }));
  };
  if (!title) {
    return (
      <BottomPanel>
        <View style={styles.waiting}>
          <Loading />
        </View>
      </BottomPanel>
    );
  }
  return (
    <BottomPanel onPressOutside={onClose}>
      <SheetTitle>{title}</SheetTitle>
      <View style={styles.body}>
        <StoreLogo store={store} />
        <Explanation>{text}</Explanation>
        <ThemeButton onPress={onClose} text="Okay" wide />
        {!!other.otherButton && (
          <ThemeButtonText onPress={other.onOtherPress} text={other.otherButton} />
        )}
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  waiting: { height: 260 },
  body: { alignItems: 'center', gap: 14, padding: 20 },
});
