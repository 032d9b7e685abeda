import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import Loading from '../../components/common/Loading';
import { openPicker } from '../../components/common/openPickers';
import { QuantityShortcuts } from '../../components/common/QuantityShortcuts';
import { ThemeButton, ThemeButtonOutline } from '../../components/common/ThemeButton';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { useIsOpen } from '../../components/common/useIsOpen';
import { useKeyboardHeight } from '../../components/common/withKeyboardHeight';
import { closeModal } from '../../core/actions/modalActions';
import { WARNING_RED } from '../../core/theme/colors';
import { ToastService } from '../../core/toast/toastService';
import { keyboard } from '../../platform/keyboard';
import { useAllProductCategories } from '../../products/catalog/withProducts';
import type {
  ShoppingListItemEdge,
  ShoppingListRecipeEdge,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { useUnits } from '../../shoppingList/catalog/withShoppingList';
import { useDeleteShoppingListItems } from '../../shoppingList/catalog/withShoppingListChanges';
import { deleteFromList } from '../../shoppingList/changeList';
import { useItemForm } from '../useItemForm';
import { EditedItemHeader } from './EditedItemHeader';

const SHORTCUTS_HEIGHT = 55;

type Named = { node: { id: string; name: string } };

const toOptions = (edges: readonly Named[]) => [
  { key: 'none', label: '-', value: null },
  ...edges.map(({ node }) => ({ key: node.id, label: node.name, value: node.name })),
];

type Props = {
  item: ShoppingListItemEdge;
  shoppingListRecipes: readonly ShoppingListRecipeEdge[];
};

/** Everything that can be changed about one item of the list. */
export default function EditShoppingListItemModal({ item, shoppingListRecipes }: Props) {
  const { node } = item;
  const dispatch = useDispatch();
  const isOpen = useIsOpen();
  const { unitsQuery } = useUnits();
  const { allProductCategoriesQuery } = useAllProductCategories();
  const { form, change, save, isEdited, hasName } = useItemForm(node);
  const deletion = useDeleteShoppingListItems();
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const [isNameMissing, setNameMissing] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const [isEnteringQuantity, setEnteringQuantity] = useState(false);
  // Kept when the field loses focus: otherwise "Save" would move away from the finger that presses it.
  const [shortcutsRoom, setShortcutsRoom] = useState(0);

  const units = unitsQuery.data?.units.edges;
  const categories = allProductCategoriesQuery.data?.allProductCategories.edges;
  const recipeId = node.recipeIngredient?.recipe.id;
  const scaleFactor =
    shoppingListRecipes.find(entry => entry.node.recipe.id === recipeId)?.node.scaleFactor ?? 1;

  const close = () => dispatch(closeModal());

  const giveUp = useEffectEvent(() => {
    ToastService.showNetworkErrorToast();
    close();
  });
  const hasFailed = !units && !!unitsQuery.error;
  useEffect(() => {
    if (hasFailed) giveUp();
  }, [hasFailed]);

  const saveAndWait = async () => {
    if (!hasName) return setNameMissing(true);
    if (!isEdited) return close();
    Keyboard.dismiss();
    setSaving(true);
    const isSaved = await save();
    if (!isOpen.current) return;
    if (isSaved) close();
    else setSaving(false);
  };

  const saveAndClose = () => {
    if (hasName && isEdited && !isSaving) save();
    close();
  };

  const remove = async () => {
    const words = {
      deleted: `${node.title} was deleted from your shopping list`,
      refused: 'Could not delete the item. Please, try again later.',
    };
    if ((await deleteFromList([node.id], words, deletion)) && isOpen.current) close();
  };

  const choose = (field: 'unit' | 'category', title: string, edges: readonly Named[]) =>
    openPicker<string | null>({
      title,
      options: toOptions(edges),
      onValueChange: value => change({ [field]: value }),
    });

  return (
    <>
      <BottomPanel
        onPressOutside={saveAndClose}
        scrolls
        style={{ paddingBottom: keyboardHeight + shortcutsRoom }}
      >
        <EditedItemHeader item={node} />
        {units && categories ? (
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
                <ThemeTextInput
                  button
                  containerStyle={styles.field}
                  name="UNITS"
                  onPress={() => choose('unit', 'Units', units)}
                  value={form.unit ?? ' '}
                />
              )}
            </View>
            <ThemeTextInput
              button
              name="CATEGORY"
              onPress={() => choose('category', 'Category', categories)}
              value={form.category ?? ' '}
            />
          </View>
        ) : (
          <View style={styles.loading}>
            <Loading />
          </View>
        )}
        <View style={styles.buttons}>
          {isSaving && <Loading />}
          {!isSaving && units && (
            <>
              <ThemeButtonOutline
                color={WARNING_RED}
                onPress={remove}
                style={styles.button}
                text="Delete"
              />
              <ThemeButton onPress={saveAndWait} style={styles.button} text="Save" />
            </>
          )}
        </View>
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
  loading: { height: 260 },
  buttons: { flexDirection: 'row', gap: 11, height: 80, paddingBottom: 20, paddingHorizontal: 20 },
  button: { flexBasis: 0, flexGrow: 1, marginTop: 0 },
});
