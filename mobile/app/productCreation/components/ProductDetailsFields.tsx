import { NONE } from 'backend/schema/words';
import { StyleSheet, View } from 'react-native';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { openPicker } from '../../components/pickers/openPickers';
import { useUnits } from '../../shoppingList/catalog/useShoppingList';
import { OFFERED_UNITS, type ProductDetails } from '../useProductDetails';

type Props = {
  details: ProductDetails;
  nameError?: string;
  change: (changes: Partial<ProductDetails>) => void;
};

/** The fields for a product's name, brand and size. */
export function ProductDetailsFields({ details, nameError, change }: Props) {
  const { name, brand, weight = '', unit } = details;
  const units = useUnits().data?.units.edges.map(({ node }) => node);

  const changeWeight = (typed: string) => {
    const changed = typed.replace(/\s/g, '');
    if (/^\d*[.,]?\d*$/.test(changed)) change({ weight: changed });
  };

  const selectUnit = () =>
    openPicker({
      title: 'Category',
      options: [
        { key: NONE, label: '-', value: NONE },
        ...(units ?? [])
          .filter(offered => OFFERED_UNITS.includes(offered.name))
          .map(offered => ({ key: offered.id, label: offered.name, value: offered.name })),
      ],
      onValueChange: chosen => change({ unit: chosen }),
    });

  return (
    <>
      <ThemeTextInput
        autoFocus
        clearButton
        containerStyle={styles.field}
        error={!!nameError}
        errorMessage={nameError}
        errorUnderline
        name="PRODUCT NAME"
        onChangeText={text => change({ name: text })}
        onClearInput={() => change({ name: '' })}
        placeholder="Avocado"
        returnKeyType="done"
        value={name}
      />
      <ThemeTextInput
        clearButton
        containerStyle={styles.field}
        name="BRAND NAME"
        onChangeText={text => change({ brand: text })}
        onClearInput={() => change({ brand: '' })}
        placeholder="Great Value"
        returnKeyType="done"
        value={brand}
      />
      <View style={styles.size}>
        <ThemeTextInput
          containerStyle={styles.sizeField}
          keyboardType="decimal-pad"
          name="WEIGHT"
          onChangeText={changeWeight}
          placeholder="0"
          value={weight}
        />
        {units && (
          <ThemeTextInput
            button
            containerStyle={styles.sizeField}
            name="UNITS"
            onPress={selectUnit}
            value={unit === NONE ? '' : unit}
          />
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 30 },
  size: { flexDirection: 'row', gap: 20, marginBottom: 20 },
  sizeField: { flex: 1 },
});
