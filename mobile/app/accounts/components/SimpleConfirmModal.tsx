import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
} from 'react-native';
import { useDispatch } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import { ThemeButton, ThemeButtonText } from '../../components/common/ThemeButton';
import { closeModal } from '../../core/actions/modalActions';

type Props = {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  description?: string;
  image?: ImageSourcePropType;
  imageStyle?: StyleProp<ImageStyle>;
  confirmText?: string;
  cancelText?: string;
  onContinue?: () => void;
  /** In place of closing, for a tap outside the card. */
  onCancel?: () => void;
};

/** A question in the options sheet. */
export function SimpleConfirmModal({
  title,
  titleStyle,
  description,
  image,
  imageStyle,
  confirmText = 'Confirm',
  cancelText = 'Cancel',
  onContinue,
  onCancel,
}: Props) {
  const dispatch = useDispatch();
  const close = () => dispatch(closeModal());
  return (
    <BottomPanel onPressOutside={onCancel ?? close}>
      <Text accessibilityRole="header" style={[styles.title, titleStyle]}>
        {title}
      </Text>
      <View style={styles.body}>
        {image && <Image resizeMode="contain" source={image} style={[styles.image, imageStyle]} />}
        <Text style={styles.description}>{description}</Text>
        <ThemeButton onPress={onContinue} style={styles.confirm} text={confirmText} />
        <ThemeButtonText onPress={close} style={styles.cancel} text={cancelText} />
      </View>
    </BottomPanel>
  );
}

SimpleConfirmModal.displayName = 'SimpleConfirmModal';

const styles = StyleSheet.create({
  title: {
    borderBottomColor: '#EAECF0',
    borderBottomWidth: 1,
    color: '#333',
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    padding: 20,
    textAlign: 'center',
  },
  body: { alignItems: 'center', paddingBottom: 16, paddingHorizontal: 24, paddingTop: 20 },
  image: { height: 60, marginBottom: 20, width: 192 },
  description: {
    color: '#667085',
    fontFamily: 'Lato',
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
  confirm: { flexGrow: 0, height: 50, marginTop: 24, width: '100%' },
  cancel: { marginTop: 6, paddingVertical: 12 },
});
