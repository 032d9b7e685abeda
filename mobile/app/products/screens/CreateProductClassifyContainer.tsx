import { Component } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import Loading from '../../components/common/Loading';
import { openPicker } from '../../components/common/openPickers';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { TryAgain } from '../../components/common/TryAgain';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { capitalize, capitalizeEveryWordInString } from '../../core/utils/text';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import { type WithClassification, withClassification } from '../catalog/withClassification';
import { type WithProductEditing, withProductEditing } from '../catalog/withProductEditing';
import { type WithProduct, withProduct } from '../catalog/withProducts';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';

const POLL_EVERY_MS = 1000;

const NO_MATCH =
  'We weren’t able to automatically find an ingredient match for this product. Tap to select an ingredient match so it can be matched to recipe ingredients.';

type Props = ScreenProps<'CreateProductClassifyContainer'> &
  WithProduct &
  WithProductEditing &
  WithClassification;

type Category = Awaited<ReturnType<Props['readCategories']>>[number];

type State = {
  /** As the back end has classified it by now. */
  product?: Awaited<ReturnType<Props['readProduct']>>;
  categories?: Category[];
  parentCategory?: string;
  category?: string;
  coreIngredient?: string;
  /** Of the ingredient picked here. */
  coreIngredientId?: string;
  parentCategoryError?: boolean;
  categoryError?: boolean;
  pollFailed?: boolean;
  loading?: boolean;
  edited?: boolean;
};

/** Puts a product into the catalog's categories and matches it to an ingredient. */
export class CreateProductClassifyContainer extends Component<Props, State> {
  state: State = {};

  private poll?: ReturnType<typeof setInterval>;

  componentDidMount() {
    this.startPoll();
  }

  componentWillUnmount() {
    this.stopPoll();
  }

  /** A new product gets its category in the background. */
  private startPoll = () => {
    this.setState({ pollFailed: false });
    this.poll = setInterval(this.readOnce, POLL_EVERY_MS);
    this.readOnce();
  };

  private stopPoll() {
    clearInterval(this.poll);
    this.poll = undefined;
  }

  private readOnce = async () => {
    const { route, readProduct, readCategories } = this.props;
    const { poll } = this;
    try {
      const [product, categories] = await Promise.all([
        readProduct(route.params.node.product.id),
        readCategories(),
      ]);
      if (this.poll !== poll) return;
      const { category, coreIngredient } = product;
      this.setState({ product, categories, coreIngredient: coreIngredient?.name });
      if (!category?.parent) return;
      this.stopPoll();
      this.setState({ category: category.name, parentCategory: category.parent.name });
    } catch (error) {
      if (this.poll !== poll) return;
      logError(error);
      this.stopPoll();
      this.setState({ pollFailed: true });
    }
  };

  /** Subcategories of different categories may share a name. */
  private get chosenCategory() {
    const { categories, category, parentCategory } = this.state;
    return categories?.find(
      ({ name, parent }) => name === category && parent?.name === parentCategory,
    );
  }

  private choose = (
    choice: Pick<State, 'parentCategory' | 'category' | 'coreIngredient' | 'coreIngredientId'>,
  ) => this.setState({ ...choice, parentCategoryError: false, categoryError: false, edited: true });

  private selectParentCategory = () =>
    openPicker({
      title: 'Product Category',
      options: (this.state.categories ?? [])
        .filter(({ parent }) => !parent)
        .map(({ id, name }) => ({ key: id, label: name, value: name })),
      onValueChange: parentCategory => this.choose({ parentCategory, category: undefined }),
    });

  private selectCategory = () => {
    const { categories = [], parentCategory } = this.state;
    openPicker({
      title: `${parentCategory} Subcategories`,
      options: categories
        .filter(({ parent }) => parent?.name === parentCategory)
        .map(({ id, name }) => ({
          key: id,
          label: capitalize(name),
          value: name,
        })),
      onValueChange: category => this.choose({ category }),
    });
  };

  private selectIngredient = () => {
    const { category } = this.state;
    openPicker({
      title: `${category} Ingredients`,
      resolveOptions: async () => {
        const ingredients = await this.props.readIngredients();
        return ingredients
          .filter(({ defaultCategory }) => defaultCategory?.name === category)
          .sort((one, other) => one.name.toLowerCase().localeCompare(other.name.toLowerCase()))
          .map(value => ({
            key: value.id,
            label: capitalizeEveryWordInString(value.name),
            value,
          }));
      },
      onValueChange: ({ id, name, defaultCategory }) =>
        this.choose({
          parentCategory: defaultCategory?.parent?.name,
          category: defaultCategory?.name,
          coreIngredient: name,
          coreIngredientId: id,
        }),
      Header: (
        <View style={styles.pickerHeader}>
          {this.renderProduct()}
          <Text style={styles.note}>{NO_MATCH}</Text>
        </View>
      ),
      emptyStateText: `No ingredients found for ${category}`,
    });
  };

  private validate() {
    const { parentCategory, category } = this.state;
    this.setState({ parentCategoryError: !parentCategory, categoryError: !category });
    return Boolean(parentCategory && category);
  }

  private save = async ({ isBack = false } = {}) => {
    const { productQuery, editProductDetails, readProduct, refreshPantry, route } = this.props;
    const product = productQuery.data?.product;
    if (!this.validate() || !product) return;
    if (!this.state.edited) {
      this.leave(isBack);
      return;
    }
    this.setState({ loading: true });
    Keyboard.dismiss();
    try {
      const { chosenCategory } = this;
      if (!chosenCategory) throw new Error('The chosen subcategory is not known');
      const { data } = await editProductDetails({
        productId: product.id,
        productName: product.productName,
        categoryId: chosenCategory.id,
        coreIngredientId: this.state.coreIngredientId ?? null,
      });
      expectSuccess(data?.editProductDetails);
      this.setState({ edited: false });
      await readProduct(product.id);
      refreshPantry();
      await route.params.refetch?.().catch(logError);
      this.leave(isBack);
    } catch (error) {
      showFailure(error);
      if (isBack && (!this.state.edited || (await offerToLeaveUnsaved()))) {
        this.props.navigation.goBack();
      }
    }
    this.setState({ loading: false });
  };

  private leave(isBack: boolean) {
    const { navigation, route } = this.props;
    if (!isScreenOpen(route)) return;
    navigation.goBack();
    if (isBack) return;
    const { id } = route.params.node.product;
    NavigationService.pushStack('ProductContainer', { node: { product: { id } } });
  }

  private goBack = () => {
    if (this.state.edited) this.save({ isBack: true });
    else this.props.navigation.goBack();
  };

  private renderProduct() {
    const product = this.props.productQuery.data?.product;
    return (
      product && (
        <RecipeOrProductMeta
          disabled
          imageStyle={styles.picture}
          item={{ node: { product } }}
          noRating
          style={styles.product}
        />
      )
    );
  }

  private renderForm() {
    const { product, categories, parentCategory, category, coreIngredient } = this.state;
    const { parentCategoryError, categoryError, loading } = this.state;
    const isVerified = !!this.props.productQuery.data?.product?.isCategoryVerified;
    const isFood = !category || !!this.chosenCategory?.canExpire;
    if (!product?.category?.parent || !categories) return <Loading />;
    return (
      <CreationForm>
        {this.renderProduct()}
        <ThemeTextInput
          button
          containerStyle={styles.field}
          errorUnderline
          disabled={isVerified}
          error={parentCategoryError}
          name="CATEGORY"
          onPress={this.selectParentCategory}
          value={parentCategory}
        />
        <ThemeTextInput
          button
          containerStyle={styles.field}
          errorUnderline
          disabled={isVerified}
          error={categoryError}
          name="SUBCATEGORY"
          onPress={this.selectCategory}
          value={capitalize(category ?? '')}
        />
        <ThemeTextInput
          button
          containerStyle={styles.field}
          errorUnderline
          disabled={!isFood}
          error={isFood && !coreIngredient}
          name="INGREDIENT MATCH"
          onPress={this.selectIngredient}
          placeholder={isFood ? 'Select Ingredient' : 'Non-food category'}
          value={capitalizeEveryWordInString(coreIngredient ?? '')}
        />
        {!product.coreIngredient && !(isFood && coreIngredient) && (
          <Text style={styles.note}>
            {isFood
              ? NO_MATCH
              : `The subcategory ${category} doesn’t have any editable ingredients associated with it. If this product is editable update the category and subcategory`}
          </Text>
        )}
        {loading && <Loading />}
      </CreationForm>
    );
  }

  render() {
    const { loading, pollFailed } = this.state;
    return (
      <CreationPage
        goBack={this.goBack}
        hideLeftIcon={loading}
        onNext={loading ? undefined : () => this.save()}
        title="Classify Product"
      >
        {pollFailed ? <TryAgain onPress={this.startPoll} /> : this.renderForm()}
      </CreationPage>
    );
  }
}

export default withProduct(withProductEditing(withClassification(CreateProductClassifyContainer)));

const styles = StyleSheet.create({
  field: { marginBottom: 28 },
  product: { marginBottom: 30 },
  picture: { height: 66, width: 66 },
  pickerHeader: { padding: 20 },
  note: { color: '#667085', fontFamily: 'Lato', fontSize: 14, lineHeight: 20 },
});
