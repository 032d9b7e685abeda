import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { openPicker } from '../../components/common/openPickers';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { send } from '../../core/graphql/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { showFailure } from '../../core/toast/failures';
import { useUnits } from '../../shoppingList/catalog/useShoppingList';
import { readProduct } from '../catalog/editedProduct';
import { DELETE_PRODUCT_MUTATION } from '../catalog/productEditingCatalog';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS, CREATE_PRODUCT_STEPS_ORDER } from '../components/creationSteps';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import { NO_UNIT, useProductDetails } from '../useProductDetails';

const LONGEST_NAME = 50;
const OFFERED_UNITS = ['gram', 'milliliter', 'ounce', 'pound', 'fluid ounce', 'liter'];

type Props = ScreenProps<'CreateProductContainer'>;
type EditedProduct = NonNullable<NonNullable<Props['route']['params']>['product']>;
type SavedProduct = EditedProduct | Awaited<ReturnType<typeof readProduct>>;

function findNameError(name: string) {
  if (!name.trim()) return 'PRODUCT NAME CANNOT BE EMPTY';
  if (name.length > LONGEST_NAME) {
    return `PRODUCT NAME IS TOO LONG. ${name.length}/${LONGEST_NAME} CHARACTERS`;
  }
}

/** The form for the name, brand and size of a new or existing product. */
export default function CreateProductContainer({ navigation, route }: Props) {
  const params = route.params ?? {};
  const { product: opened, onCreate, onCreateProductMetaStepFinished } = params;
  const createFlow = opened ? !!params.createFlow : true;
  const { details, isEdited, productId, ...form } = useProductDetails(params);
  const { name, brand, weight = '', unit } = details;
  const [nameError, setNameError] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  const units = useUnits().data?.units.edges.map(({ node }) => node);

  const change = (changes: Partial<typeof details>) => {
    form.change(changes);
    setNameError(undefined);
  };

  const changeWeight = (typed: string) => {
    const changed = typed.replace(/\s/g, '');
    if (/^\d*[.,]?\d*$/.test(changed)) change({ weight: changed });
  };

  const selectUnit = () =>
    openPicker({
      title: 'Category',
      options: [
        { key: NO_UNIT, label: '-', value: NO_UNIT },
        ...(units ?? [])
          .filter(offered => OFFERED_UNITS.includes(offered.name))
          .map(offered => ({ key: offered.id, label: offered.name, value: offered.name })),
      ],
      onValueChange: chosen => change({ unit: chosen }),
    });

  const goOn = (product: SavedProduct, isBack: boolean) => {
    if (!isScreenOpen(route)) return;
    if (onCreateProductMetaStepFinished) {
      closeScreen(route);
      onCreateProductMetaStepFinished(product);
    } else if (isBack) navigation.goBack();
    else {
      navigation.replace('CreateProductUploadImagesContainer', {
        node: { product },
        hideTabNav: true,
        onCreate,
        createFlow,
      });
    }
  };

  const save = async ({ isBack = false } = {}) => {
    const found = findNameError(name);
    setNameError(found);
    if (found) return;
    if (opened && !isEdited) return goOn(opened, isBack);

    setSaving(true);
    Keyboard.dismiss();
    let isSaved = false;
    try {
      const id = await form.save();
      isSaved = true;
      if (isEdited) onCreate?.();
      goOn(await readProduct(id), isBack);
    } catch (error) {
      showFailure(error);
      if (isBack && (isSaved || (await offerToLeaveUnsaved()))) navigation.goBack();
    }
    setSaving(false);
  };

  const goBack = () => {
    if (createFlow && productId.current) {
      // This also deletes the purchase and the list item that were created with the product.
      send(DELETE_PRODUCT_MUTATION, { productId: productId.current });
      navigation.goBack();
    } else if (isEdited && productId.current) save({ isBack: true });
    else navigation.goBack();
  };

  return (
    <CreationPage
      goBack={goBack}
      hideLeftIcon={isSaving}
      onNext={!isSaving && name.trim() ? () => save() : undefined}
      progress={[CREATE_PRODUCT_STEPS.PRODUCT_META, CREATE_PRODUCT_STEPS_ORDER]}
      title={opened ? 'Edit the Product' : 'Add a New Product'}
    >
      <CreationForm>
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
              value={unit === NO_UNIT ? '' : unit}
            />
          )}
        </View>
        {isSaving && <Loading />}
      </CreationForm>
    </CreationPage>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 30 },
  size: { flexDirection: 'row', gap: 20, marginBottom: 20 },
  sizeField: { flex: 1 },
});
