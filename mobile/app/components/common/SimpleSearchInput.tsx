import { Image, StyleSheet, TextInput, View } from 'react-native';
import { keyboard } from '../../platform/keyboard';
import { IconButton } from './IconButton';

type Props = {
  /** The user of the field keeps the text and gives it back here. */
  value?: string;
  placeholder?: string;
  autoFocus?: boolean;
  onChangeText?: (text: string) => void;
  onSubmit?: () => void;
  onFocus?: () => void;
  onBlur?: () => void;
  onResetSearch?: () => void;
};

export const SimpleSearchInput = ({
  value = '',
  placeholder = '',
  autoFocus,
  onChangeText,
  onSubmit,
  onFocus,
  onBlur,
  onResetSearch,
}: Props) => (
  <View style={styles.field}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/search.png')}
      style={styles.icon}
    />
    <TextInput
      accessibilityLabel={placeholder || 'Search'}
      autoCapitalize="none"
      autoCorrect={false}
      autoFocus={autoFocus}
      clearButtonMode="never"
      inputMode="search"
      onBlur={keyboard.blurMeansDone ? onBlur : undefined}
      onChangeText={onChangeText}
      onFocus={onFocus}
      onSubmitEditing={() => onSubmit?.()}
      placeholder={placeholder}
      placeholderTextColor="#666"
      style={styles.input}
      underlineColorAndroid="transparent"
      value={value}
    />
    {!!value && (
      <IconButton
        color="#666"
        hitSlop={12}
        label="Clear search"
        name="remove"
        onPress={onResetSearch}
        size={20}
        style={styles.clear}
      />
    )}
  </View>
);

const styles = StyleSheet.create({
  field: {
    alignItems: 'center',
    backgroundColor: '#F1F2F2',
    borderRadius: 10,
    flexDirection: 'row',
    height: 45,
  },
  icon: { height: 25, marginLeft: 15, width: 25 },
  input: {
    color: '#0C1E3A',
    flex: 1,
    fontFamily: 'Lato',
    fontSize: 16,
    height: '100%',
    marginLeft: 10,
    minWidth: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    padding: 0,
  },
  clear: { marginLeft: 5, marginRight: 15 },
});
