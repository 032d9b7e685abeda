import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ComponentProps, memo } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';

type ButtonProps = {
  icon: ComponentProps<typeof FontAwesome>['name'];
  label: string;
  onPress: () => void;
};

const CardButton = ({ icon, label, onPress }: ButtonProps) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.button}>
    <FontAwesome color={TEXT_DARK} name={icon} size={20} />
    <Text style={styles.label}>{label}</Text>
  </TouchableOpacity>
);

type Props = {
  hideChecked: boolean;
  hideCheckedSlItems: () => void;
  onCopyToClipboard: () => void;
  onPrint: () => void;
  style?: StyleProp<ViewStyle>;
};

export const ShoppingListActionsCard = memo(function ShoppingListActionsCard(props: Props) {
  const { hideChecked, hideCheckedSlItems, onCopyToClipboard, onPrint, style } = props;
  return (
    <View style={[styles.card, style]}>
      <CardButton
        icon={hideChecked ? 'eye' : 'eye-slash'}
        label={hideChecked ? 'SHOW CHECKED' : 'HIDE CHECKED'}
        onPress={hideCheckedSlItems}
      />
      <View style={styles.line} />
      <CardButton icon="copy" label="COPY LIST" onPress={onCopyToClipboard} />
      <View style={styles.line} />
      <CardButton icon="print" label="PRINT LIST" onPress={onPrint} />
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 1,
    flexDirection: 'row',
    margin: 20,
  },
  button: { alignItems: 'center', flex: 1, gap: 8, paddingHorizontal: 4, paddingVertical: 14 },
  label: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 11, textAlign: 'center' },
  line: { backgroundColor: LINE_GRAY, marginVertical: 12, width: 1 },
});
