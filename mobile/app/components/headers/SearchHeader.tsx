import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, useContext, useState } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextInputInstance,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { IconButton } from '../buttons/IconButton';
import { SEARCH_TEXT, SearchBox, SearchInput, type SearchInputProps } from '../fields/SearchInput';
import { useLatestCallback } from '../hooks/useLatestCallback';
import { HiddenTitle } from './HiddenTitle';

type Props = SearchInputProps & {
  /** The screen shows a title. Without one, screen readers use the placeholder as the title. */
  isTitled?: boolean;
  /** Called with the text field when it mounts, and with nothing when it unmounts. */
  getRef?: (holder: { _root: TextInputInstance | null }) => void;
  back?: boolean;
  onBack?: () => void;
  /** Completes the typed text while the field has the focus. */
  suggestion?: string;
  /** Makes the field a button that opens a search elsewhere. */
  button?: boolean;
  onHeaderPressed?: () => void;
  disabled?: boolean;
  leftButtons?: ReactNode;
  rightContent?: ReactNode;
  rightButtons?: ReactNode;
  inputStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
};

type FieldProps = SearchInputProps & Pick<Props, 'getRef' | 'suggestion' | 'inputStyle'>;

function SearchField({
  getRef,
  suggestion,
  inputStyle,
  maxLength = 200,
  onFocus,
  onBlur,
  ...field
}: FieldProps) {
  const [activeSearch, setActiveSearch] = useState(false);
  // React calls a ref function again whenever it is a new function, so this one has to stay the
  // same.
  const reportField = useLatestCallback((input: TextInputInstance | null) =>
    getRef?.({ _root: input }),
  );
  const { value = '' } = field;
  return (
    <SearchInput
      {...field}
      fieldStyle={styles.field}
      // Lines that were pasted are separated by more letters. Android would cut the last ones.
      maxLength={value.length > maxLength ? undefined : maxLength}
      onBlur={() => {
        setActiveSearch(false);
        onBlur?.();
      }}
      onFocus={() => {
        setActiveSearch(true);
        onFocus?.();
      }}
      ref={reportField}
      style={[styles.box, inputStyle]}
    >
      {activeSearch && !!suggestion && (
        <Text
          aria-hidden
          numberOfLines={1}
          pointerEvents="none"
          style={[SEARCH_TEXT, styles.suggestion]}
        >
          {value + suggestion.slice(value.length)}
        </Text>
      )}
    </SearchInput>
  );
}

const SearchButton = ({ placeholder = '', onHeaderPressed, disabled, inputStyle }: Props) => (
  <Pressable
    accessibilityRole="button"
    disabled={disabled}
    onPress={onHeaderPressed}
    style={styles.button}
  >
    <SearchBox style={[styles.box, inputStyle]}>
      <Text numberOfLines={1} style={[SEARCH_TEXT, styles.field, styles.buttonText]}>
        {placeholder}
      </Text>
    </SearchBox>
  </Pressable>
);

/** The search bar without a navigator: `back` needs `onBack` here. */
export function SearchHeaderPure({
  back,
  onBack,
  button,
  leftButtons,
  rightContent,
  rightButtons,
  isTitled,
  style,
  ...field
}: Props) {
  const isWideScreen = useWindowDimensions().width > MAX_MOBILE_WIDTH;
  return (
    <SafeAreaView
      edges={['top']}
      style={[styles.bar, !rightButtons && !rightContent && styles.endsWithField, style]}
    >
      {!isTitled && !!field.placeholder && <HiddenTitle>{field.placeholder}</HiddenTitle>}
      {back && (
        <IconButton label="Back" name="angle-left" onPress={onBack} size={38} style={styles.back} />
      )}
      {leftButtons}
      {button ? <SearchButton {...field} /> : <SearchField {...field} />}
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
  // Inside a sheet there is no navigation.
  const navigation = useContext(NavigationContext);
  return <SearchHeaderPure {...props} onBack={props.onBack ?? navigation?.goBack} />;
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: 'white',
    flexDirection: 'row',
    paddingTop: PLATFORM_STYLES.headerTopGap,
  },
  endsWithField: { paddingRight: 20 },
  back: { alignItems: 'center', marginBottom: 15, paddingLeft: 10, paddingRight: 15 },
  box: { flex: 1, marginBottom: 15, marginLeft: 5 },
  field: { marginLeft: 14 },
  suggestion: { left: 0, opacity: 0.7, position: 'absolute', right: 0 },
  button: { backgroundColor: 'white', flex: 1, minHeight: 60 },
  buttonText: { color: '#666', flex: 1, marginRight: 12 },
  rightButtons: { alignSelf: 'stretch' },
  wideRightButtons: { marginLeft: 7 },
});
