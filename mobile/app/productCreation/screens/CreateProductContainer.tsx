import { Component } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { openPicker } from '../../components/common/openPickers';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { track } from '../../core/analytics/track';
import { request, send } from '../../core/graphql/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { getProductQuantityObj } from '../../core/utils/productSize';
import { type WithUnits, withUnitsQuery } from '../../shoppingList/catalog/useShoppingList';
import { readProduct } from '../catalog/editedProduct';
import {
  CREATE_PRODUCT_MUTATION,
  DELETE_PRODUCT_MUTATION,
  EDIT_PRODUCT_DETAILS_MUTATION,
} from '../catalog/productEditingCatalog';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS, CREATE_PRODUCT_STEPS_ORDER } from '../components/creationSteps';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';

const LONGEST_NAME = 50;
const OFFERED_UNITS = ['gram', 'milliliter', 'ounce', 'pound', 'fluid ounce', 'liter'];
/** The value that tells the back end that the product has no unit. */
const NO_UNIT = 'Null';

const UNIT_BY_ABBREVIATION: Record<string, string | undefined> = {
  oz: 'ounce',
  lb: 'pound',
  lbs: 'pound',
  'fl oz': 'fluid ounce',
};

type Props = ScreenProps<'CreateProductContainer'> & WithUnits;
type EditedProduct = NonNullable<NonNullable<Props['route']['params']>['product']>;
type SavedProduct = EditedProduct | Awaited<ReturnType<typeof readProduct>>;

type State = {
  product: string;
  brand: string;
  /** Undefined until the user types something. */
  weight?: string;
  unit: string;
  productError?: string;
  loading: boolean;
  edited: boolean;
  /** The displayed size is rounded, so it is only sent when the user has changed it. */
  sizeEdited: boolean;
};

const NEW_PRODUCT: State = {
  product: '',
  brand: '',
  unit: '',
  loading: false,
  edited: false,
  sizeEdited: false,
};

function detailsOf(product: EditedProduct): State {
  const { value, unit } = getProductQuantityObj(product);
  return {
    ...NEW_PRODUCT,
    product: product.productName,
    brand: product.brand ?? '',
    weight: String(value || product.weight || ''),
    unit: UNIT_BY_ABBREVIATION[unit] ?? '',
  };
}

const toNumber = (weight: string) => (weight ? Number(weight.replace(',', '.')) : null);

function sizeOf({ weight, unit }: State) {
  const untyped = unit && unit !== NO_UNIT ? 0 : null;
  return { unit, weight: weight === undefined ? untyped : toNumber(weight) };
}

function findNameError(name: string) {
  if (!name.trim()) return 'PRODUCT NAME CANNOT BE EMPTY';
  if (name.length > LONGEST_NAME) {
    return `PRODUCT NAME IS TOO LONG. ${name.length}/${LONGEST_NAME} CHARACTERS`;
  }
}

/** The form for the name, brand and size of a new or existing product. */
export class CreateProductContainer extends Component<Props, State> {
  private params = this.props.route.params ?? {};
  /** Set when the product has been created, so that a second attempt doesn't create another one. */
  private productId = this.params.product?.id;
  private createFlow = this.params.product ? !!this.params.createFlow : true;

  state = this.params.product ? detailsOf(this.params.product) : NEW_PRODUCT;

  private change = (
    change: Partial<Pick<State, 'product' | 'brand' | 'weight' | 'unit' | 'sizeEdited'>>,
  ) => this.setState(details => ({ ...details, ...change, productError: undefined, edited: true }));

  private onChangeWeight = (typed: string) => {
    const weight = typed.replace(/\s/g, '');
    if (/^\d*[.,]?\d*$/.test(weight)) this.change({ weight, sizeEdited: true });
  };

  private selectUnit = () => {
    const units = this.props.unitsQuery.data?.units.edges.map(({ node }) => node) ?? [];
    openPicker({
      title: 'Category',
      options: [
        { key: NO_UNIT, label: '-', value: NO_UNIT },
        ...units
          .filter(({ name }) => OFFERED_UNITS.includes(name))
          .map(({ id, name }) => ({ key: id, label: name, value: name })),
      ],
      onValueChange: unit => this.change({ unit, sizeEdited: true }),
    });
  };

  private async create() {
    const { barcodeScanUpc, createPurchase = false, createSlItem = false } = this.params;
    const { product, brand } = this.state;
    const answer = await request(CREATE_PRODUCT_MUTATION, {
      productName: product,
      brand,
      ...sizeOf(this.state),
      barcodeScanUpc,
      createPurchase,
      createSlItem,
    });
    if (!barcodeScanUpc) track('CREATE_NEW_PRODUCT_WITHOUT_BARCODE');
    expectSuccess(answer);
    return answer?.product?.id;
  }

  private async edit(productId: string) {
    const { product, brand, sizeEdited } = this.state;
    const answer = await request(EDIT_PRODUCT_DETAILS_MUTATION, {
      productId,
      productName: product,
      brand,
      ...(sizeEdited && sizeOf(this.state)),
    });
    expectSuccess(answer);
  }

  private save = async ({ isBack = false } = {}) => {
    const productError = findNameError(this.state.product);
    this.setState({ productError });
    if (productError) return;
    const { product } = this.params;
    const { edited } = this.state;
    if (product && !edited) {
      this.goOn(product, isBack);
      return;
    }

    this.setState({ loading: true });
    Keyboard.dismiss();
    try {
      if (!this.productId) this.productId = await this.create();
      else if (edited) await this.edit(this.productId);
      if (!this.productId) throw new Error('The new product came without its id');
      if (edited) this.params.onCreate?.();
      this.setState({ edited: false, sizeEdited: false });
      this.goOn(await readProduct(this.productId), isBack);
    } catch (error) {
      showFailure(error);
      if (isBack && (!this.state.edited || (await offerToLeaveUnsaved()))) {
        this.props.navigation.goBack();
      }
    }
    this.setState({ loading: false });
  };

  private goOn(product: SavedProduct, isBack: boolean) {
    const { onCreate, onCreateProductMetaStepFinished } = this.params;
    const { navigation, route } = this.props;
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
        createFlow: this.createFlow,
      });
    }
  }

  private goBack = () => {
    const { navigation } = this.props;
    if (this.createFlow && this.productId) {
      // This also deletes the purchase and the list item that were created with the product.
      send(DELETE_PRODUCT_MUTATION, { productId: this.productId });
      navigation.goBack();
    } else if (this.state.edited && this.productId) this.save({ isBack: true });
    else navigation.goBack();
  };

  render() {
    const { product, brand, weight = '', unit, productError, loading } = this.state;
    return (
      <CreationPage
        goBack={this.goBack}
        hideLeftIcon={loading}
        onNext={!loading && product.trim() ? () => this.save() : undefined}
        progress={[CREATE_PRODUCT_STEPS.PRODUCT_META, CREATE_PRODUCT_STEPS_ORDER]}
        title={this.params.product ? 'Edit the Product' : 'Add a New Product'}
      >
        <CreationForm>
          <ThemeTextInput
            autoFocus
            clearButton
            containerStyle={styles.field}
            error={!!productError}
            errorMessage={productError}
            errorUnderline
            name="PRODUCT NAME"
            onChangeText={text => this.change({ product: text })}
            onClearInput={() => this.change({ product: '' })}
            placeholder="Avocado"
            returnKeyType="done"
            value={product}
          />
          <ThemeTextInput
            clearButton
            containerStyle={styles.field}
            name="BRAND NAME"
            onChangeText={text => this.change({ brand: text })}
            onClearInput={() => this.change({ brand: '' })}
            placeholder="Great Value"
            returnKeyType="done"
            value={brand}
          />
          <View style={styles.size}>
            <ThemeTextInput
              containerStyle={styles.sizeField}
              keyboardType="decimal-pad"
              name="WEIGHT"
              onChangeText={this.onChangeWeight}
              placeholder="0"
              value={weight}
            />
            {this.props.unitsQuery.data && (
              <ThemeTextInput
                button
                containerStyle={styles.sizeField}
                name="UNITS"
                onPress={this.selectUnit}
                value={unit === NO_UNIT ? '' : unit}
              />
            )}
          </View>
          {loading && <Loading />}
        </CreationForm>
      </CreationPage>
    );
  }
}

export default withUnitsQuery(CreateProductContainer);

const styles = StyleSheet.create({
  field: { marginBottom: 30 },
  size: { flexDirection: 'row', gap: 20, marginBottom: 20 },
  sizeField: { flex: 1 },
});
