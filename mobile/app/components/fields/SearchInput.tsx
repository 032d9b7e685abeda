import type { ReactNode, Ref } from 'react';
import {
  Image,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { IconButton } from '../buttons/IconButton';

type BoxProps = { style?: StyleProp<ViewStyle>; children: ReactNode };

/** The grey bar with the magnifying glass. */
export const SearchBox = ({ style, children }: BoxProps) => (
  <View style={[styles.box, style]}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/search.png')}
      style={styles.glyph}
    />
    {children}
  </View>
);

export type SearchInputProps = Pick<
  TextInputProps,
  | 'autoFocus'
  | 'blurOnSubmit'
  | 'keyboardType'
  | 'maxLength'
  | 'multiline'
  | 'onChangeText'
  | 'placeholder'
  | 'returnKeyType'
  | 'submitBehavior'
> & {
  /** The parent must keep the text. */
  value?: string;
  onSubmit?: () => void;
  onFocus?: () => void;
  onBlur?: () => void;
  /** Called by the clear button; the field doesn't empty itself. */
  onResetSearch?: () => void;
};

type Props = SearchInputProps & {
  ref?: Ref<TextInputInstance>;
  style?: StyleProp<ViewStyle>;
  /** Styles the box around the text field. */
  fieldStyle?: StyleProp<ViewStyle>;
  /** Shown above the text field. */
  children?: ReactNode;
};

export const SearchInput = ({
  value = '',
  placeholder = '',
  keyboardType = 'web-search',
  onSubmit,
  onResetSearch,
  style,
  fieldStyle,
  children,
  ...input
}: Props) => (
  <SearchBox style={style}>
    <View style={[styles.field, fieldStyle]}>
      <TextInput
        accessibilityLabel={placeholder || 'Search'}
        autoCapitalize="none"
        autoCorrect={false}
        clearButtonMode="never"
        keyboardType={keyboardType}
        onSubmitEditing={() => onSubmit?.()}
        placeholder={placeholder}
        placeholderTextColor="#666"
        style={[SEARCH_TEXT, styles.input, input.multiline && styles.severalLines]}
        underlineColorAndroid="transparent"
        value={value}
        {...input}
      />
      {children}
    </View>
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
  </SearchBox>
);

export const SEARCH_TEXT = {
  color: '#0C1E3A',
  fontFamily: 'Lato-Regular',
  fontSize: 16,
  lineHeight: 21,
};

const HEIGHT = 45;

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    backgroundColor: '#F1F2F2',
    borderRadius: 10,
    flexDirection: 'row',
    minHeight: HEIGHT,
    minWidth: 0,
  },
  glyph: { height: 25, marginLeft: 15, width: 25 },
  field: { alignSelf: 'stretch', flex: 1, justifyContent: 'center', marginLeft: 10, minWidth: 0 },
  input: {
    alignSelf: 'stretch',
    flex: 1,
    minWidth: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    padding: 0,
  },
  // Phones show the first line at the top.
  severalLines: {
    maxHeight: HEIGHT + 2 * SEARCH_TEXT.lineHeight,
    paddingVertical: (HEIGHT - SEARCH_TEXT.lineHeight) / 2,
  },
  clear: { marginLeft: 10, marginRight: 15 },
});
