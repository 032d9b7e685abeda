import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { QuantityShortcuts } from '../../components/fields/QuantityShortcuts';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { useWhen } from '../../components/hooks/useWhen';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { useCloseWhenGone } from '../../components/sheets/useCloseWhenGone';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useFollowedItem } from '../../shoppingList/catalog/useShoppingList';
import { removeItems } from '../../shoppingList/listActions';
import { getScaleFactor } from '../../shoppingList/listItems';
import { useItemForm } from '../useItemForm';
import { EditedItemFields } from './EditedItemFields';
import { EditedItemHeader } from './EditedItemHeader';

const SHORTCUTS_HEIGHT = 55;

const Buttons = ({ onDelete, onSave }: { onDelete: () => void; onSave: () => void }) => (
  <View style={styles.buttons}>
    <ThemeButtonOutline
      color={WARNING_RED}
      onPress={onDelete}
      style={styles.button}
      text="Delete"
    />
    <ThemeButton onPress={onSave} style={styles.button} text="Save" />
  </View>
);

/** The sheet with which the user edits one item of the list. */
export function EditShoppingListItemModal({ item }: { item: ShoppingListItemEdge }) {
  const { closeSheet, keepOpen } = useSheet();
  const { node, isGone, recipes } = useFollowedItem(item);
  const { form, change, save, hasName, isChanged } = useItemForm(node);
  useWhen(isChanged, keepOpen);
  // What the user has typed stays. When they save it, they are told that the item is gone.
  useCloseWhenGone(isGone && !isChanged, 'The item is no longer on your list');
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const [isNameMissing, setNameMissing] = useState(false);
  const [isEnteringQuantity, setEnteringQuantity] = useState(false);
  // Keeps the space below the fields when they lose the focus. Otherwise "Save" would move away
  // while the user presses it.
  const [shortcutsRoom, setShortcutsRoom] = useState(0);

  const saveAndClose = () => {
    Keyboard.dismiss();
    save();
    closeSheet();
  };

  const remove = () => {
    removeItems([node.id], `${node.title} was deleted from your shopping list`);
    closeSheet();
  };

  return (
    <>
      <BottomPanel
        onPressOutside={saveAndClose}
        scrolls
        style={{ paddingBottom: keyboardHeight + shortcutsRoom }}
      >
        <EditedItemHeader item={node} />
        <EditedItemFields
          form={form}
          isNameMissing={isNameMissing}
          item={node}
          onChange={fields => {
            change(fields);
            if (fields.title !== undefined) setNameMissing(false);
          }}
          onEnterQuantity={isEntering => {
            setEnteringQuantity(isEntering);
            if (isEntering) setShortcutsRoom(SHORTCUTS_HEIGHT);
          }}
          scaleFactor={getScaleFactor(node, recipes)}
        />
        <Buttons
          onDelete={remove}
          onSave={() => (hasName ? saveAndClose() : setNameMissing(true))}
        />
      </BottomPanel>
      <QuantityShortcuts
        enabled={isEnteringQuantity}
        onChangeQuantity={quantity => change({ quantity: `${quantity}` })}
        quantity={form.quantity}
      />
    </>
  );
}
EditShoppingListItemModal.displayName = 'EditShoppingListItemModal';

const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    gap: 11,
    minHeight: 80,
    paddingBottom: 20,
    paddingHorizontal: 20,
  },
  button: { flexBasis: 0, flexGrow: 1, marginTop: 0 },
});
