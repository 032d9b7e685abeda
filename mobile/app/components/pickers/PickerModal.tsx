import { type ReactNode, useState } from 'react';
import { FlatList, Keyboard, StyleSheet, View } from 'react-native';
import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import { COLUMN } from '../../core/theme/rows';
import { ToastService } from '../../core/toast/toastService';
import { SimpleSearchInput } from '../fields/SimpleSearchInput';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { useOnMount } from '../hooks/useOnMount';
import { ChoiceRow } from '../lists/ChoiceRow';
import { Explanation } from '../sheets/Explanation';
import { useCloseOnBack } from '../sheets/useCloseOnBack';
import { useIsOpen } from '../sheets/useIsOpen';
import { Loading } from '../waiting/Loading';

type PickerOption<Value = unknown> = { key: string; label: string; value: Value };

export type PickerModalProps<Value = unknown> = {
  title?: string;
  /** Only the value at the opening is used. */
  options?: PickerOption<Value>[];
  /** Loads the options, which replace `options`. */
  resolveOptions?: () => Promise<PickerOption<Value>[]>;
  onValueChange?: (value: Value, option: PickerOption<Value>) => void;
  /** Called instead of closing the modal that contains the picker. */
  onClose?: () => void;
  /** Shown between the header bar and the list. */
  Header?: ReactNode;
  emptyStateText?: string;
};

/** Nobody scrolls through more, so these get a search field. */
const MOST_WITHOUT_SEARCH = 100;

const isCalled = (typed: string, label: string) =>
  label.toLowerCase().includes(typed.trim().toLowerCase());

/** A full-screen list of labelled choices. */
export function PickerModal<Value>({
  title,
  options = [],
  resolveOptions,
  onValueChange,
  onClose,
  Header,
  emptyStateText,
}: PickerModalProps<Value>) {
  const [choices, setChoices] = useState(resolveOptions ? undefined : options);
  const [typed, setTyped] = useState('');
  const { closeSheet } = useSheet();
  const close = onClose ?? closeSheet;
  const isOpen = useIsOpen();
  useCloseOnBack(close);

  useOnMount(async () => {
    Keyboard.dismiss();
    try {
      const resolved = await resolveOptions?.();
      if (resolved) setChoices(resolved);
    } catch (error) {
      logError(error);
      // When the picker is closed already, `close` would close the sheet below it.
      if (!isOpen.current) return;
      ToastService.showNetworkErrorToast();
      close();
    }
  });

  const choose = (option: PickerOption<Value>) => {
    onValueChange?.(option.value, option);
    close();
  };

  return (
    <View style={styles.screen}>
      <SimpleHeaderPure bottomBorder goBack={close} iconName="close" title={title} />
      {choices ? (
        <>
          {Header}
          {choices.length > MOST_WITHOUT_SEARCH && (
            <View style={styles.search}>
              <SimpleSearchInput
                onChangeText={setTyped}
                onResetSearch={() => setTyped('')}
                placeholder="Search"
                value={typed}
              />
            </View>
          )}
          <FlatList
            contentContainerStyle={styles.list}
            data={choices.filter(({ label }) => isCalled(typed, label))}
            keyboardShouldPersistTaps="handled"
            keyExtractor={({ key }) => key}
            ListEmptyComponent={
              emptyStateText ? (
                <Explanation style={styles.empty}>{emptyStateText}</Explanation>
              ) : undefined
            }
            ListFooterComponent={<View style={styles.end} />}
            renderItem={({ item }) => <ChoiceRow onPress={() => choose(item)} text={item.label} />}
          />
        </>
      ) : (
        <Loading />
      )}
    </View>
  );
}
PickerModal.displayName = 'PickerModal';

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  search: { ...COLUMN, paddingBottom: 10, paddingHorizontal: 20 },
  list: COLUMN,
  empty: { alignSelf: 'center', padding: 40 },
  end: { height: 80 },
});
