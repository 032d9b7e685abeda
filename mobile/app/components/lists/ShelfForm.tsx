import { useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSheet } from '../../core/sheets';
import type { Shelf, ShelfValues } from '../../core/shelves/shelfChanges';
import { WARNING_RED } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { capitalize } from '../../core/utils/text';
import { alert } from '../../platform/controls/alert';
import { ThemeButtonOutline } from '../buttons/ThemeButton';
import { ThemeSwitch } from '../buttons/ThemeSwitch';
import { ThemeTextInput } from '../fields/ThemeTextInput';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { useOneAtATime } from '../hooks/useOneAtATime';
import { offerToLeaveUnsaved } from '../sheets/offerToLeaveUnsaved';
import { useCloseOnBack } from '../sheets/useCloseOnBack';
import { useIsOpen } from '../sheets/useIsOpen';
import { Loading } from '../waiting/Loading';

const MOST_LETTERS = 40;
const FROM_ONE_UP = /^[1-9]+[0-9]*$/;

type Props = {
  /** The word for one shelf in the texts, such as "category". */
  called: string;
  placeholder: string;
  /** The place where a shelf can be shown, such as "the pantry". */
  shownIn: string;
  /** The shelf to edit; without it, the form adds a new one. */
  shelf?: Shelf;
  /** Returns a message if another shelf than the one with this id has the name. */
  checkName: (name: string, id?: string) => string | undefined;
  /** `save` and `remove` return whether they succeeded; if not, the user has been told why. */
  save: (values: ShelfValues) => Promise<boolean>;
  remove: (id: string) => Promise<boolean>;
  onDelete?: () => void;
};

/** Users count positions from 1, but the back end counts from 0. */
const placeAsText = (position?: number | null) => (position == null ? '' : String(position + 1));

/** Holds the entered values, checks them and saves them. */
function useShelfForm({ called, shelf, checkName, save: send, remove, onDelete }: Props) {
  const { closeSheet } = useSheet();
  const [name, setName] = useState(shelf?.name ?? '');
  const [position, setPosition] = useState(shelf ? placeAsText(shelf.position) : '1');
  const [isShown, setShown] = useState(shelf?.isActive ?? true);
  const [nameMessage, setNameMessage] = useState('');
  const [positionMessage, setPositionMessage] = useState('');
  const [isSending, setSending] = useState(false);
  const edited = useRef(false);
  const isOpen = useIsOpen();

  const isValid = () => {
    const entered = name.trim();
    const refusal = entered
      ? entered !== shelf?.name && checkName(entered, shelf?.id)
      : `${called.toUpperCase()} NAME CANNOT BE EMPTY`;
    const isPlaced = !position || FROM_ONE_UP.test(position.trim());
    setNameMessage(refusal || '');
    setPositionMessage(isPlaced ? '' : 'POSITION MUST BE GREATER THAN 0');
    return !refusal && isPlaced;
  };

  const finish = async (work: Promise<boolean>) => {
    setSending(true);
    Keyboard.dismiss();
    const isDone = await work;
    setSending(false);
    return isDone;
  };

  const save = async () => {
    if (!isValid()) return false;
    // Without a number, an existing shelf keeps its place, and a hidden one returns there.
    const hasPlace = isShown && (position || !shelf);
    const place = hasPlace ? Math.max(Number(position) - 1, 0) : null;
    return finish(send({ name, position: place, isActive: isShown }));
  };

  const saveAndClose = useOneAtATime(async () => {
    if (await save()) closeSheet();
  });

  const leave = async () => {
    // A second press leaves without waiting for the answer.
    const hasToSave = shelf && edited.current && !isSending;
    if (hasToSave && !(await save()) && isOpen.current && !(await offerToLeaveUnsaved())) return;
    closeSheet();
  };
  useCloseOnBack(leave);

  const deleteShelf = async (id: string) => {
    if (!(await finish(remove(id)))) return;
    onDelete?.();
    closeSheet();
  };

  return {
    name,
    position,
    isShown,
    nameMessage,
    positionMessage,
    isSending,
    leave,

    changeName(text: string) {
      edited.current = true;
      setName(text);
      setNameMessage('');
    },
    changePosition(text: string) {
      edited.current = true;
      setPosition(text);
      setPositionMessage('');
    },
    changeShown(shown: boolean) {
      edited.current = true;
      setShown(shown);
    },
    saveAndClose,
    confirmRemoval: ({ id, name: knownName }: Shelf) =>
      alert('', `Are you sure you want to delete ${knownName}?`, [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Yes, Delete it', style: 'destructive', onPress: () => deleteShelf(id) },
      ]),
  };
}

/** The form that adds, edits or deletes a shelf, such as a pantry category. */
export function ShelfForm(props: Props) {
  const { called, shelf, placeholder, shownIn } = props;
  const form = useShelfForm(props);
  const { name } = form;
  const isOwn = !shelf?.isDefault;
  const title = capitalize(called);

  const renderButton = () => {
    if (form.isSending) return <Loading />;
    if (!name || !isOwn) return null;
    return shelf ? (
      <ThemeButtonOutline
        color={WARNING_RED}
        onPress={() => form.confirmRemoval(shelf)}
        text={`Delete ${title}`}
        wide
      />
    ) : (
      <ThemeButtonOutline onPress={form.saveAndClose} text={`Save New ${title}`} wide />
    );
  };

  return (
    <View style={styles.screen}>
      <SimpleHeaderPure goBack={form.leave} title={`${shelf ? 'Edit' : 'Add'} ${title}`} />
      <ScrollView
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.form}
        keyboardShouldPersistTaps="handled"
      >
        <ThemeTextInput
          autoFocus={isOwn}
          clearButton={isOwn}
          editable={isOwn}
          error={!!form.nameMessage}
          errorMessage={form.nameMessage}
          errorUnderline
          limit={isOwn ? MOST_LETTERS : undefined}
          name={`${called.toUpperCase()} NAME`}
          noUnderline={!isOwn}
          onChangeText={form.changeName}
          onClearInput={() => form.changeName('')}
          placeholder={placeholder}
          returnKeyType="done"
          value={name}
        />
        <View style={styles.line}>
          <ThemeTextInput
            containerStyle={styles.position}
            error={!!form.positionMessage}
            errorMessage={form.positionMessage}
            errorUnderline
            keyboardType="number-pad"
            name="POSITION"
            onChangeText={form.changePosition}
            value={form.position}
          />
          {!!shelf && (
            <View style={styles.shown}>
              <Text style={styles.caption}>{`SHOW IN ${shownIn.toUpperCase()}`}</Text>
              <ThemeSwitch
                name={`Show in ${shownIn}`}
                onValueChange={form.changeShown}
                value={form.isShown}
              />
            </View>
          )}
        </View>
        <View style={styles.button}>{renderButton()}</View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  form: { ...COLUMN, paddingHorizontal: 20, paddingTop: 20 },
  // With large letters, the switch needs a line of its own.
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: 30, marginTop: 20 },
  position: { flex: 1, minWidth: 100 },
  shown: { gap: 12 },
  caption: TEXTS.label,
  button: { minHeight: 60, marginTop: 35 },
});
