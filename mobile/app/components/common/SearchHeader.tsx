import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import {
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { MAX_MOBILE_WIDTH } from '../../core/theme/constants';
import { IconButton } from './IconButton';

type FieldProps = Pick<
  TextInputProps,
  'autoFocus' | 'blurOnSubmit' | 'keyboardType' | 'maxLength' | 'returnKeyType'
>;

type Props = FieldProps & {
  value?: string;
  placeholder?: string;
  onChangeText?: (text: string) => void;
  onSubmit?: () => void;
  onResetSearch?: () => void;
  onFocus?: () => void;
  onBlur?: () => void;
  /** Receives the text field when it mounts, and nothing when it unmounts. */
  getRef?: (holder: { _root: TextInputInstance | null }) => void;
  back?: boolean;
  onBack?: () => void;
  /** Shown behind the typed text, which it continues, while the field has the focus. */
  suggestion?: string;
  /** The whole field is one tap target that opens a search elsewhere. */
  button?: boolean;
  onHeaderPressed?: () => void;
  disabled?: boolean;
  leftButtons?: ReactNode;
  rightContent?: ReactNode;
  rightButtons?: ReactNode;
  inputStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
};

const SearchGlyph = () => (
  <Image
    resizeMode="contain"
    source={require('../../../assets/icons/search.png')}
    style={styles.glyph}
  />
);

function SearchField({
  value = '',
  placeholder = '',
  onChangeText,
  onSubmit,
  onResetSearch,
  onFocus,
  onBlur,
  getRef,
  suggestion,
  inputStyle,
  keyboardType = 'web-search',
  maxLength = 200,
  autoFocus,
  blurOnSubmit,
  returnKeyType,
}: Props) {
  const [activeSearch, setActiveSearch] = useState(false);
  // A new function at every drawing would hand the field over again each time.
  const [reportField] = useState(
    () => (field: TextInputInstance | null) => getRef?.({ _root: field }),
  );
  return (
    <View style={[styles.box, inputStyle]}>
      <SearchGlyph />
      <View style={styles.field}>
        <TextInput
          accessibilityLabel={placeholder || 'Search'}
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus={autoFocus}
          blurOnSubmit={blurOnSubmit}
          clearButtonMode="never"
          keyboardType={keyboardType}
          maxLength={maxLength}
          onBlur={() => {
            setActiveSearch(false);
            onBlur?.();
          }}
          onChangeText={onChangeText}
          onFocus={() => {
            setActiveSearch(true);
            onFocus?.();
          }}
          onSubmitEditing={() => onSubmit?.()}
          placeholder={placeholder}
          placeholderTextColor="#666"
          ref={reportField}
          returnKeyType={returnKeyType}
          style={[styles.text, styles.input]}
          value={value}
        />
        {activeSearch && !!suggestion && (
          <Text
            aria-hidden
            numberOfLines={1}
            pointerEvents="none"
            style={[styles.text, styles.suggestion]}
          >
            {value + suggestion.slice(value.length)}
          </Text>
        )}
      </View>
      {!!value && (
        <IconButton
          color="#666"
          label="Clear search"
          name="remove"
          onPress={onResetSearch}
          size={20}
          style={styles.clear}
        />
      )}
    </View>
  );
}

const SearchButton = ({ placeholder = '', onHeaderPressed, disabled, inputStyle }: Props) => (
  <Pressable
    accessibilityRole="button"
    disabled={disabled}
    onPress={onHeaderPressed}
    style={styles.button}
  >
    <View style={[styles.box, inputStyle]}>
      <SearchGlyph />
      <Text numberOfLines={1} style={[styles.text, styles.buttonText]}>
        {placeholder}
      </Text>
    </View>
  </Pressable>
);

/** The bar for places outside a navigator: with `back`, it needs `onBack` as well. */
export function SearchHeaderPure(props: Props) {
  const { back, onBack, button, leftButtons, rightContent, rightButtons, style } = props;
  const isWideScreen = useWindowDimensions().width > MAX_MOBILE_WIDTH;
  return (
    <SafeAreaView
      edges={['top']}
      style={[styles.bar, !rightButtons && !rightContent && styles.endsWithField, style]}
    >
      {back && (
        <IconButton label="Back" name="angle-left" onPress={onBack} size={38} style={styles.back} />
      )}
      {leftButtons}
      {button ? <SearchButton {...props} /> : <SearchField {...props} />}
      {rightContent}
      {!!rightButtons && (
        <View style={[styles.rightButtons, isWideScreen && styles.wideRightButtons]}>
          {rightButtons}
        </View>
      )}
    </SafeAreaView>
  );
}

export function SearchHeader(props: Props) {
  const navigation = useNavigation();
  return <SearchHeaderPure {...props} onBack={props.onBack ?? navigation.goBack} />;
}

const styles = StyleSheet.create({
  bar: { alignItems: 'center', backgroundColor: 'white', flexDirection: 'row', paddingTop: 5 },
  endsWithField: { paddingRight: 5 },
  back: { alignItems: 'center', marginBottom: 15, paddingLeft: 15, paddingRight: 10 },
  box: {
    alignItems: 'center',
    backgroundColor: '#F1F2F2',
    borderRadius: 10,
    flex: 1,
    flexDirection: 'row',
    height: 45,
    marginBottom: 15,
    marginLeft: 5,
    minWidth: 0,
    paddingLeft: 15,
    paddingRight: 12,
  },
  glyph: { height: 25, marginRight: 14, width: 25 },
  field: { alignSelf: 'stretch', flex: 1, justifyContent: 'center', minWidth: 0 },
  text: { color: '#0C1E3A', fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 21 },
  input: {
    alignSelf: 'stretch',
    flex: 1,
    minWidth: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    padding: 0,
  },
  suggestion: { left: 0, opacity: 0.7, position: 'absolute', right: 0 },
  clear: { marginLeft: 8 },
  button: { backgroundColor: 'white', flex: 1, height: 60 },
  buttonText: { color: '#666', flex: 1 },
  rightButtons: { alignSelf: 'stretch' },
  wideRightButtons: { marginLeft: 7 },
});
