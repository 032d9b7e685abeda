import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { openPicker } from '../../components/pickers/openPickers';
import {
  readAllProductCategories,
  useAllProductCategories,
} from '../../products/catalog/useProducts';
import type { ShoppingListItemNode } from '../../shoppingList/catalog/shoppingListCatalog';
import { readUnits, useUnits } from '../../shoppingList/catalog/useShoppingList';
import type { ItemForm } from '../editedItem';

type Named = { node: { id: string; name: string } };

const toOptions = (edges: readonly Named[]) => [
  { key: 'none', label: '-', value: null },
  ...edges.map(({ node }) => ({ key: node.id, label: node.name, value: node.name })),
];

type ChoiceProps = {
  name: string;
  /** The heading of the list to choose from. */
  title: string;
  readChoices: () => Promise<readonly Named[]>;
  value?: string | null;
  onChoose: (value: string | null) => void;
  style?: StyleProp<ViewStyle>;
};

/** A field that opens a list to choose from. */
function ChoiceField({ name, title, readChoices, value, onChoose, style }: ChoiceProps) {
  const choose = () =>
    openPicker<string | null>({
      title,
      resolveOptions: async () => toOptions(await readChoices()),
      onValueChange: onChoose,
    });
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

type Props = {
  item: ShoppingListItemNode;
  form: ItemForm;
  onChange: (fields: Partial<ItemForm>) => void;
  isNameMissing: boolean;
  /** The factor by which the recipe of the item is scaled. */
  scaleFactor: number;
  /** Called with true when the quantity gets the focus, and with false when it loses it. */
  onEnterQuantity: (isEntering: boolean) => void;
};

/** The fields with which the user edits an item of the list. */
export function EditedItemFields(props: Props) {
  const { item, form, onChange, isNameMissing, scaleFactor, onEnterQuantity } = props;
  // Read now, so that the user needn't wait for them later.
  useUnits();
  useAllProductCategories();
  return (
    <View style={styles.form}>
      <ThemeTextInput
        error={isNameMissing}
        errorUnderline
        hideLimit
        limit={200}
        name="ITEM NAME"
        onChangeText={title => onChange({ title })}
        value={form.title}
      />
      <View style={styles.amount}>
        <ThemeTextInput
          containerStyle={styles.half}
          keyboardType="decimal-pad"
          maxLength={8}
          name={scaleFactor === 1 ? 'QUANTITY' : `QUANTITY\nSCALED ${scaleFactor}X`}
          onBlur={() => onEnterQuantity(false)}
          onChangeText={quantity => onChange({ quantity })}
          onFocus={() => onEnterQuantity(true)}
          value={form.quantity}
        />
        {item.itemType !== 'PRODUCT' && (
          <ChoiceField
            name="UNITS"
            onChoose={unit => onChange({ unit })}
            readChoices={readUnits}
            style={styles.half}
            title="Units"
            value={form.unit}
          />
        )}
      </View>
      <ChoiceField
        name="CATEGORY"
        onChoose={category => onChange({ category })}
        readChoices={readAllProductCategories}
        title="Category"
        value={form.category}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 24, padding: 20 },
  amount: { alignItems: 'flex-end', flexDirection: 'row', gap: 20 },
  half: { flex: 1 },
});
