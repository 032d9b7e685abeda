import { useState } from 'react';
import { Keyboard, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { QuantityShortcuts } from '../../components/fields/QuantityShortcuts';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { useWhen } from '../../components/hooks/useWhen';
import { openPicker } from '../../components/pickers/openPickers';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { ToastService } from '../../core/toast/toastService';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { useAllProductCategories } from '../../products/catalog/useProducts';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useFollowedItem, useUnits } from '../../shoppingList/catalog/useShoppingList';
import { removeItems } from '../../shoppingList/listActions';
import { getScaleFactor } from '../../shoppingList/listItems';
import { useItemForm } from '../useItemForm';
import { EditedItemHeader } from './EditedItemHeader';

const SHORTCUTS_HEIGHT = 55;

type Named = { node: { id: string; name: string } };

const toOptions = (edges: readonly Named[]) => [
  { key: 'none', label: '-', value: null },
  ...edges.map(({ node }) => ({ key: node.id, label: node.name, value: node.name })),
];

type ChoiceProps = {
  name: string;
  /** The heading of the list to choose from. */
  title: string;
  choices?: readonly Named[];
  value?: string | null;
  onChoose: (value: string | null) => void;
  style?: StyleProp<ViewStyle>;
};

/** A field that opens a list to choose from. */
function ChoiceField({ name, title, choices, value, onChoose, style }: ChoiceProps) {
  const choose = () => {
    if (!choices) return ToastService.showNetworkErrorToast();
    openPicker<string | null>({ title, options: toOptions(choices), onValueChange: onChoose });
  };
  return (
    <ThemeTextInput
      button
      containerStyle={style}
      name={name}
      onPress={choose}
      value={value ?? ' '}
    />
  );
}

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
  const { closeSheet, isInFront } = useSheet();
  const { node, isGone, recipes } = useFollowedItem(item);
  const units = useUnits().data?.units.edges;
  const categories = useAllProductCategories().data?.allProductCategories.edges;
  const { form, change, save, hasName, isChanged } = useItemForm(node);
  // What the user has typed stays. When they save it, they are told that the item is gone.
  useWhen(isGone && !isChanged, () => {
    // Otherwise, the user has deleted the item with this sheet, which is closing.
    if (!isInFront()) return;
    closeSheet();
    ToastService.showToast('The item is no longer on your list');
  });
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const [isNameMissing, setNameMissing] = useState(false);
  const [isEnteringQuantity, setEnteringQuantity] = useState(false);
  // Keeps the space below the fields when they lose the focus. Otherwise "Save" would move away
  // while the user presses it.
  const [shortcutsRoom, setShortcutsRoom] = useState(0);

  const scaleFactor = getScaleFactor(node, recipes);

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
        <View style={styles.form}>
          <ThemeTextInput
            error={isNameMissing}
            errorUnderline
            limit={200}
            hideLimit
            name="ITEM NAME"
            onChangeText={title => {
              change({ title });
              setNameMissing(false);
            }}
            value={form.title}
          />
          <View style={styles.fields}>
            <ThemeTextInput
              containerStyle={styles.field}
              keyboardType="decimal-pad"
              maxLength={8}
              name={scaleFactor === 1 ? 'QUANTITY' : `QUANTITY\nSCALED ${scaleFactor}X`}
              onBlur={() => setEnteringQuantity(false)}
              onChangeText={quantity => change({ quantity })}
              onFocus={() => {
                setEnteringQuantity(true);
                setShortcutsRoom(SHORTCUTS_HEIGHT);
              }}
              value={form.quantity}
            />
            {node.itemType !== 'PRODUCT' && (
              <ChoiceField
                choices={units}
                name="UNITS"
                onChoose={unit => change({ unit })}
                style={styles.field}
                title="Units"
                value={form.unit}
              />
            )}
          </View>
          <ChoiceField
            choices={categories}
            name="CATEGORY"
            onChoose={category => change({ category })}
            title="Category"
            value={form.category}
          />
        </View>
        <Buttons
          onDelete={remove}
          onSave={() => (hasName ? saveAndClose() : setNameMissing(true))}
        />
      </BottomPanel>
      <QuantityShortcuts
        enabled={isEnteringQuantity}
        onChangeQuantity={quantity => change({ quantity: `${quantity}` })}
        quantity={form.quantity.replace(',', '.')}
      />
    </>
  );
}
EditShoppingListItemModal.displayName = 'EditShoppingListItemModal';

const styles = StyleSheet.create({
  form: { gap: 24, padding: 20 },
  fields: { alignItems: 'flex-end', flexDirection: 'row', gap: 20 },
  field: { flex: 1 },
  buttons: {
    flexDirection: 'row',
    gap: 11,
    minHeight: 80,
    paddingBottom: 20,
    paddingHorizontal: 20,
  },
  button: { flexBasis: 0, flexGrow: 1, marginTop: 0 },
});
