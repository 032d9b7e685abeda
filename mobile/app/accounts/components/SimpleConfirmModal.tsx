import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
} from 'react-native';
import { QuestionSheet } from '../../components/common/QuestionSheet';
import { useSheet } from '../../core/sheets';

type Props = {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  description?: string;
  image?: ImageSourcePropType;
  imageStyle?: StyleProp<ImageStyle>;
  confirmText?: string;
  cancelText?: string;
  onContinue?: () => void;
  /** Called for a tap outside the card, instead of closing the sheet. */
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
  const { closeSheet } = useSheet();
  return (
    <QuestionSheet
      mainButton={confirmText}
      onMainPress={onContinue}
      onOtherPress={closeSheet}
      onPressOutside={onCancel ?? closeSheet}
      otherButton={cancelText}
      picture={
        image && <Image resizeMode="contain" source={image} style={[styles.image, imageStyle]} />
      }
      text={description}
      title={title}
      titleStyle={titleStyle}
    />
  );
}

SimpleConfirmModal.displayName = 'SimpleConfirmModal';

const styles = StyleSheet.create({ image: { height: 60, marginTop: 10, width: 192 } });
