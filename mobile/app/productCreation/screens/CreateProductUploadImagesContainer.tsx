import { Component } from 'react';
import { IconButton } from '../../components/common/IconButton';
import { Loading } from '../../components/common/Loading';
import { openUploadImage } from '../../components/common/openPickers';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { TryAgain } from '../../components/common/TryAgain';
import { request } from '../../core/graphql/send';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { THEME_GREEN } from '../../core/theme/colors';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { type WithUserQuery, withUserQuery } from '../../core/user/useUser';
import { getProductImages } from '../../core/utils/images';
import { type WithProduct, withProduct } from '../../products/catalog/useProducts';
import { UploadPhotoTile } from '../../products/components/UploadPhotoTile';
import { readProduct, uploadProductPicture } from '../catalog/editedProduct';
import { EDIT_PRODUCT_MUTATION } from '../catalog/productEditingCatalog';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS } from '../components/creationSteps';
import { type GridPhoto, PhotoGrid } from '../components/PhotoGrid';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import { isUploaded, NUTRITION_LABEL } from '../productPhotos';

type Props = ScreenProps<'CreateProductUploadImagesContainer'> & WithProduct & WithUserQuery;

type State = {
  /** The photos in the order of the product screen; undefined until the saved ones have loaded. */
  photos?: GridPhoto[];
  deleting: boolean;
  changed: boolean;
  loading: boolean;
};

/** Returns the photos that the signed-in user has added to the product. */
function findOwnPhotos({ productQuery, userQuery }: WithProduct & WithUserQuery) {
  const product = productQuery.product;
  const userId = userQuery.data?.me?.id;
  if (!product || !userId) return;
  const genericPicture = product.coreIngredient?.defaultProduct?.largeImageFile;
  return getProductImages(product)
    .filter(({ perspective, user }) => perspective !== NUTRITION_LABEL && user?.id === userId)
    .sort((one, other) => (one.position ?? 0) - (other.position ?? 0))
    .flatMap(({ id, sourceUrl }) => (sourceUrl ? [{ key: id, url: sourceUrl }] : []))
    .filter(({ url }) => !url.includes('missing_icon'))
    .filter(({ url }) => !genericPicture || !url.endsWith(genericPicture));
}

/** Lets the user add, delete and reorder their photos of a product. */
export class CreateProductUploadImagesContainer extends Component<Props, State> {
  state: State = { deleting: false, changed: false, loading: false };

  static getDerivedStateFromProps(props: Props, { photos }: State) {
    return photos ? null : { photos: findOwnPhotos(props) };
  }

  private photosAdded = 0;

  private get productId() {
    return this.props.route.params.node.product.id;
  }

  private change = (change: (photos: GridPhoto[]) => GridPhoto[]) =>
    this.setState(({ photos = [] }) => ({ photos: change(photos), changed: true }));

  private addPhoto = () =>
    openUploadImage({
      onSelect: ({ url }) => {
        this.photosAdded += 1;
        const key = `added ${this.photosAdded}`;
        this.change(photos => [...photos, { key, url }]);
      },
    });

  private deletePhoto = ({ key }: GridPhoto) => {
    this.change(photos => photos.filter(photo => photo.key !== key));
    this.setState(({ photos }) => ({ deleting: !!photos?.length }));
  };

  /**
   * Uploads all photos at the same time. Photos that fail keep their local address, so that they
   * can be uploaded again.
   */
  private async uploadPhotos() {
    const photos = await Promise.all(
      (this.state.photos ?? []).map(async (photo, position) => {
        if (isUploaded(photo.url)) return photo;
        const url = await uploadProductPicture(this.productId, position, photo.url);
        return { ...photo, url: url ?? photo.url };
      }),
    );
    this.setState({ photos });
    const missing = photos.filter(({ url }) => !isUploaded(url)).length;
    if (missing) throw new Error(`${missing} of ${photos.length} photos were not uploaded`);
    return photos.map(({ url }) => url);
  }

  private async save() {
    this.setState({ loading: true });
    try {
      const imageUrls = await this.uploadPhotos();
      const variables = { productId: this.productId, imageUrls };
      expectSuccess(await request(EDIT_PRODUCT_MUTATION, variables));
    } catch (error) {
      this.setState({ loading: false });
      showFailure(error);
      return false;
    }
    this.setState({ changed: false });
    readProduct(this.productId).catch(() => {
      // The photos are saved. The next screen with this product reads it again.
    });
    return true;
  }

  private goOn = async () => {
    const { navigation, route } = this.props;
    const { node, onCreate, onUpload, onBack, createFlow } = route.params;
    if (this.state.changed) {
      if (!(await this.save())) return;
      onCreate?.();
      onUpload?.();
      // Otherwise, the next step would replace what the user has opened during the upload.
      if (!isScreenOpen(route)) return;
    }
    navigation.replace('CreateProductUploadNutritionImageContainer', {
      node,
      hideTabNav: true,
      onBack,
      createFlow,
    });
  };

  private goBack = async () => {
    if (this.state.deleting) {
      this.setState({ deleting: false });
      return;
    }
    if (this.state.changed) {
      if (await this.save()) this.props.route.params.onUpload?.();
      else if (!(await offerToLeaveUnsaved())) return;
    }
    this.leave();
  };

  private leave() {
    const { navigation, route, productQuery } = this.props;
    const { onBack, createFlow } = route.params;
    const product = productQuery.product;
    if (!isScreenOpen(route)) return;
    if (onBack) onBack();
    else if (product) {
      navigation.replace('CreateProductContainer', { product, hideTabNav: true, createFlow });
    } else navigation.goBack();
  }

  private renderPhotos() {
    const { productQuery, userQuery } = this.props;
    const { photos, deleting } = this.state;
    if (!photos) {
      const failed = [productQuery, userQuery].filter(({ error }) => error);
      if (!failed.length) return <Loading />;
      return <TryAgain onPress={() => Promise.all(failed.map(({ refetch }) => refetch()))} />;
    }
    if (!photos.length) {
      return (
        <CreationForm>
          <UploadPhotoTile onPress={this.addPhoto} text={'UPLOAD A PHOTO\nOF THE PRODUCT'} />
        </CreationForm>
      );
    }
    return (
      <PhotoGrid
        deleting={deleting}
        onDelete={this.deletePhoto}
        onReorder={reordered => this.change(() => reordered)}
        photos={photos}
      >
        <ThemeButtonOutline onPress={this.addPhoto} text="+ Add a photo" wide />
      </PhotoGrid>
    );
  }

  render() {
    const { photos, deleting, loading } = this.state;
    return (
      <CreationPage
        goBack={this.goBack}
        onNext={this.goOn}
        progress={[CREATE_PRODUCT_STEPS.IMAGES]}
        right={
          !deleting &&
          !!photos?.length && (
            <IconButton
              color={THEME_GREEN}
              label="Delete photos"
              name="trash"
              onPress={() => this.setState({ deleting: true })}
              size={24}
            />
          )
        }
        title={this.props.productQuery.product?.productName ?? ''}
        uploading={loading && 'UPLOADING PRODUCT PHOTOS'}
      >
        {this.renderPhotos()}
      </CreationPage>
    );
  }
}

export default withProduct(withUserQuery(CreateProductUploadImagesContainer));
