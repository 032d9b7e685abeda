import { Component } from 'react';
import { StyleSheet, View } from 'react-native';
import { openUploadImage } from '../../components/common/openPickers';
import { WhenKnown } from '../../components/common/WhenKnown';
import { request } from '../../core/graphql/send';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { getProductImages } from '../../core/utils/images';
import { type WithProduct, withProduct } from '../../products/catalog/useProducts';
import { UploadPhotoTile } from '../../products/components/UploadPhotoTile';
import { readProduct, uploadProductPicture } from '../catalog/editedProduct';
import { EDIT_PRODUCT_MUTATION } from '../catalog/productEditingCatalog';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS } from '../components/creationSteps';
import { DeletePhotoButton, ProductPhoto } from '../components/ProductPhoto';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import { isUploaded, NUTRITION_LABEL } from '../productPhotos';

type Props = ScreenProps<'CreateProductUploadNutritionImageContainer'> & WithProduct;

type State = {
  /** The user's new photo of the label, or an empty object after the saved one was removed. */
  change?: { url?: string };
  loading: boolean;
};

/** Asks for a photo of the nutrition label. This is the last step of creating a product. */
export class CreateProductUploadNutritionImageContainer extends Component<Props, State> {
  state: State = { loading: false };

  private get productId() {
    return this.props.route.params.node.product.id;
  }

  private get labelUrl() {
    const { change } = this.state;
    if (change) return change.url;
    return getProductImages(this.props.productQuery.product).find(
      ({ perspective }) => perspective === NUTRITION_LABEL,
    )?.sourceUrl;
  }

  private async uploadLabel(url?: string) {
    if (!url || isUploaded(url)) return url ?? '';
    const served = await uploadProductPicture(this.productId, 0, url);
    if (!served) throw new Error('The nutrition label was not uploaded');
    this.setState({ change: { url: served } });
    return served;
  }

  private async save() {
    this.setState({ loading: true });
    try {
      const nutritionImageUrl = await this.uploadLabel(this.state.change?.url);
      const variables = { productId: this.productId, nutritionImageUrl };
      expectSuccess(await request(EDIT_PRODUCT_MUTATION, variables));
      await readProduct(this.productId);
      return true;
    } catch (error) {
      this.setState({ loading: false });
      showFailure(error);
      return false;
    }
  }

  private goOn = async () => {
    if (this.state.change && !(await this.save())) return;
    const { navigation, route } = this.props;
    if (!isScreenOpen(route)) return;
    navigation.pop(2);
    NavigationService.pushStack('ProductContainer', {
      node: { product: route.params.node.product },
    });
  };

  private goBack = async () => {
    if (this.state.change && !(await this.save()) && !(await offerToLeaveUnsaved())) return;
    const { navigation, route } = this.props;
    const { node, onBack, createFlow } = route.params;
    navigation.replace('CreateProductUploadImagesContainer', {
      node,
      hideTabNav: true,
      onBack,
      createFlow,
    });
  };

  private selectLabel = () =>
    openUploadImage({ onSelect: ({ url }) => this.setState({ change: { url } }, this.goOn) });

  private renderLabel() {
    const { product, error, refetch } = this.props.productQuery;
    const { labelUrl } = this;
    return (
      <WhenKnown query={{ data: product, error, refetch }}>
        {() => (
          <CreationForm>
            {labelUrl ? (
              <View style={styles.label}>
                <ProductPhoto
                  corner={<DeletePhotoButton onPress={() => this.setState({ change: {} })} />}
                  url={labelUrl}
                />
              </View>
            ) : (
              <UploadPhotoTile
                onPress={this.selectLabel}
                text={'UPLOAD A PHOTO\nOF THE NUTRITION LABEL'}
              />
            )}
          </CreationForm>
        )}
      </WhenKnown>
    );
  }

  render() {
    return (
      <CreationPage
        goBack={this.goBack}
        onNext={this.goOn}
        progress={[CREATE_PRODUCT_STEPS.IMAGES]}
        title={this.props.productQuery.product?.productName ?? ''}
        uploading={this.state.loading && 'UPLOADING NUTRITION LABEL'}
      >
        {this.renderLabel()}
      </CreationPage>
    );
  }
}

export default withProduct(CreateProductUploadNutritionImageContainer);

const styles = StyleSheet.create({ label: { width: '50%' } });
