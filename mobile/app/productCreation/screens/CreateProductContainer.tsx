/*
 * Holds the form for a product's name, brand and size and decides where the user goes afterwards.
 * What is typed lives in useProductDetails. Pressing Next runs save, which checks the name, stores
 * the details, reads the product again and passes it to goOn. From there the product goes to the
 * caller's callback, to the previous screen or to the photo step. Going back may delete the
 * product, save it first or simply leave, depending on whether it is being created and already has
 * an id.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { useAskBeforeLeaving } from '../../components/sheets/useAskBeforeLeaving';
import { Loading } from '../../components/waiting/Loading';
import { send } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { showFailure } from '../../core/toast/failures';
import { readProduct } from '../catalog/editedProduct';
import { DELETE_PRODUCT_MUTATION } from '../catalog/productEditingCatalog';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS, CREATE_PRODUCT_STEPS_ORDER } from '../components/creationSteps';
import { ProductDetailsFields } from '../components/ProductDetailsFields';
import { useProductDetails } from '../useProductDetails';

const LONGEST_NAME = 50;

type Props = ScreenProps<'CreateProductContainer'>;
type EditedProduct = NonNullable<NonNullable<Props['route']['params']>['product']>;
type SavedProduct = EditedProduct | Awaited<ReturnType<typeof readProduct>>;

/**
 * The empty check ignores surrounding spaces but the length check counts them. A name of 50
 * characters passes, and one of 51 is reported as 51/50.
 */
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
  const { details, isEdited, productId, wasKnown, ...form } = useProductDetails(params);
  const [nameError, setNameError] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  /**
   * Whether the user is creating this product. One that was known before isn't deleted on the way
   * back.
   */
  const isCreating = () => (opened ? !!params.createFlow : !wasKnown.current);

  // A new product that isn't saved yet is left without a question.
  useAskBeforeLeaving(isEdited && !!opened && !params.createFlow);

  const change = (changes: Partial<typeof details>) => {
    form.change(changes);
    setNameError(undefined);
  };

  const goOn = (product: SavedProduct, isBack: boolean) => {
    // Saving takes time, so the user may have left by now, and navigating would then disturb
    // whatever they have opened.
    if (!isScreenOpen(route)) return;
    // The callback wins over isBack: a caller that passes one receives the product in both
    // directions.
    if (onCreateProductMetaStepFinished) {
      closeScreen(route);
      onCreateProductMetaStepFinished(product);
    } else if (isBack) navigation.goBack();
    else {
      navigation.replace('CreateProductUploadImagesContainer', {
        node: { product },
        hideTabNav: true,
        onCreate,
        createFlow: isCreating(),
      });
    }
  };

  const save = useOneAtATime(async ({ isBack = false } = {}) => {
    const found = findNameError(details.name);
    setNameError(found);
    if (found) {
      if (isBack && (await offerToLeaveUnsaved())) navigation.goBack();
      return;
    }
    // An opened product without changes needs no request. A new one always continues below,
    // because it may still have to be created or read.
    if (opened && !isEdited) return goOn(opened, isBack);

    setSaving(true);
    Keyboard.dismiss();
    // Tells a failed save from a failed read afterwards. Once the details are stored, going back
    // loses nothing and needs no question.
    let isSaved = false;
    try {
      // After a successful creation whose read failed, this returns the known id without another
      // request, so pressing Next again only repeats the read.
      const id = await form.save();
      isSaved = true;
      // isEdited is the value from the render in which saving began, so it is still true here
      // although form.save has just reset the state.
      if (isEdited) onCreate?.();
      goOn(await readProduct(id), isBack);
    } catch (error) {
      showFailure(error);
      if (isBack && (isSaved || (await offerToLeaveUnsaved()))) navigation.goBack();
    }
    setSaving(false);
  });

  const goBack = () => {
    // A product in creation has an id once it is stored, for instance when the user returns from
    // the photo step. Without an id there is nothing to delete, and the form just closes.
    if (isCreating() && productId.current) {
      // This also deletes the purchase and the list item that were created with the product.
      send(DELETE_PRODUCT_MUTATION, { productId: productId.current });
      navigation.goBack();
    } else if (isEdited && productId.current) save({ isBack: true });
    else navigation.goBack();
  };

  // Next has no handler while the name is blank, so the error about an empty name can only come up
  // on the way back.
  return (
    <CreationPage
      goBack={goBack}
      hideLeftIcon={isSaving}
      onNext={!isSaving && details.name.trim() ? () => save() : undefined}
      progress={[CREATE_PRODUCT_STEPS.PRODUCT_META, CREATE_PRODUCT_STEPS_ORDER]}
      title={opened ? 'Edit the Product' : 'Add a New Product'}
    >
      <CreationForm>
        <ProductDetailsFields change={change} details={details} nameError={nameError} />
        {isSaving && <Loading />}
      </CreationForm>
    </CreationPage>
  );
}
