import type { ReactNode } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { TEXTS } from '../../core/theme/texts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { keyboard } from '../../platform/keysAndFocus/keyboard';

export const DEFAULT_SUGGESTIONS = ['Chicken', 'Salad', 'Quick and Easy'];

type Props = {
  title?: string;
  /** Duplicates are removed, and each word is capitalised. */
  suggestions: string[];
  /** What the user has typed. Without suggestions, a row offers to search for that. */
  searchTerm?: string;
  submitSearch: (suggestion: string) => void;
  /** Lets the list fill the whole area. */
  fillScreen?: boolean;
  /** Rendered below the list, such as a button to browse all categories. */
  renderAdditionalContent?: () => ReactNode;
};

const SearchRow = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.row}>
    <Text numberOfLines={1} style={styles.suggestion}>
      {text}
    </Text>
  </TouchableOpacity>
);

export function SuggestedSearch({
  title = 'Suggested searches: ',
  suggestions,
  searchTerm = '',
  submitSearch,
  fillScreen,
  renderAdditionalContent,
}: Props) {
  const names = new Set(suggestions.map(name => capitalizeEveryWordInString(name)));
  const typed = searchTerm.trim();
  const submit = (suggestion: string) => {
    Keyboard.dismiss();
    submitSearch(suggestion);
  };
  const isSqueezed = useKeyboardHeight() > 0 && !keyboard.coversWindow;
  return (
    <View style={styles.panel}>
      {names.size > 0 && <Text style={styles.title}>{title.toUpperCase()}</Text>}
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
        {[...names].map(name => (
          <SearchRow key={name} onPress={() => submit(name)} text={name} />
        ))}
        {names.size === 0 && !!typed && (
          <SearchRow onPress={() => submit(typed)} text={`Search for "${typed}"`} />
        )}
        {fillScreen && <View style={styles.listEnd} />}
      </ScrollView>
      {!fillScreen && (
        <View style={isSqueezed ? styles.squeezedContent : styles.additionalContent}>
          {renderAdditionalContent?.()}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { backgroundColor: 'white', flex: 1 },
  title: { ...TEXTS.group, paddingBottom: 6, paddingHorizontal: 20, paddingTop: 10 },
  list: { flex: 1 },
  listEnd: { height: 100 },
  row: { justifyContent: 'center', minHeight: 48, paddingHorizontal: 20 },
  suggestion: TEXTS.title,
  additionalContent: { flex: 1.5 },
  squeezedContent: { height: 66 },
});
