import { useState } from 'react';
import { Keyboard } from 'react-native';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { useAskBeforeLeaving } from '../../components/sheets/useAskBeforeLeaving';
import { Loading } from '../../components/waiting/Loading';
import { logError } from '../../core/logging/log';
import { showFailure } from '../../core/toast/failures';
import { readProduct } from '../catalog/editedProduct';
import { type Categories, type ClassifiedProduct, useClassification } from '../useClassification';
import { ClassificationFields } from './ClassificationFields';
import { CreationForm, CreationPage } from './CreationPage';

type Props = {
  /** The product with the back end's classification. */
  product: ClassifiedProduct;
  categories: Categories;
  /** Reads other data again that contain the product. */
  refetch?: () => Promise<unknown>;
  onBack: () => void;
  /** Called with the product's id when everything is saved. */
  onDone: (productId: string) => void;
};

/** Lets the user correct a product's category, subcategory and ingredient. */
export function ClassifyProductForm({ product, categories, refetch, onBack, onDone }: Props) {
  const classification = useClassification(product, categories);
  const [isSaving, setSaving] = useState(false);
  useAskBeforeLeaving(classification.isEdited);

  const save = async ({ isBack = false } = {}) => {
    const leave = isBack ? onBack : onDone;
    if (!classification.check()) {
      if (isBack && (await offerToLeaveUnsaved())) onBack();
      return;
    }
    if (!classification.isEdited) return leave(product.id);
    setSaving(true);
    Keyboard.dismiss();
    let isSaved = false;
    try {
      const id = await classification.save();
      isSaved = true;
      await readProduct(id);
      await refetch?.().catch(logError);
      leave(id);
    } catch (error) {
      showFailure(error);
      if (isBack && (isSaved || (await offerToLeaveUnsaved()))) onBack();
    }
    setSaving(false);
  };

  return (
    <CreationPage
      goBack={() => (classification.isEdited ? save({ isBack: true }) : onBack())}
      hideLeftIcon={isSaving}
      onNext={isSaving ? undefined : () => save()}
      title="Classify Product"
    >
      <CreationForm>
        <ClassificationFields
          categories={categories}
          classification={classification}
          product={product}
        />
        {isSaving && <Loading />}
      </CreationForm>
    </CreationPage>
  );
}
