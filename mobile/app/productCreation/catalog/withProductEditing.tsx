import { useApolloClient } from '@apollo/client/react';
import { useSend } from '../../core/graphql/useSend';
import { uploadImage } from '../../core/utils/uploadImage';
import { withHook } from '../../core/withHook';
import { PRODUCT_QUERY } from '../../products/catalog/productsCatalog';
import {
  CREATE_PRODUCT_MUTATION,
  DELETE_PRODUCT_MUTATION,
  EDIT_PRODUCT_DETAILS_MUTATION,
  EDIT_PRODUCT_MUTATION,
  GET_PRODUCT_PICTURE_UPLOAD_URL_MUTATION,
} from './productEditingCatalog';

function useProductEditing() {
  const client = useApolloClient();
  return {
    createProduct: useSend(CREATE_PRODUCT_MUTATION),
    editProductDetails: useSend(EDIT_PRODUCT_DETAILS_MUTATION),
    /** Deletes a new product, and also the purchase and the list item that were created with it. */
    deleteProduct: useSend(DELETE_PRODUCT_MUTATION),
    /** Saves the list of a product's pictures. The pictures must be uploaded before. */
    editProduct: useSend(EDIT_PRODUCT_MUTATION),
    uploadProductPicture: (productId: string, position: number, imagePath: string) =>
      uploadImage({
        imagePath,
        mutation: GET_PRODUCT_PICTURE_UPLOAD_URL_MUTATION,
        variables: { productId, position },
        responsePath: 'getProductPictureUploadUrl',
      }),
    /** Reads the product again, so that all screens that show it update. */
    readProduct: async (id: string) => {
      const { data } = await client.query({
        query: PRODUCT_QUERY,
        variables: { id },
        fetchPolicy: 'network-only',
      });
      if (!data?.product) throw new Error(`Product ${id} could not be read`);
      return data.product;
    },
  };
}

export type WithProductEditing = ReturnType<typeof useProductEditing>;
export const withProductEditing = withHook(useProductEditing);
