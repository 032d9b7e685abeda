import { useEffect, useState } from 'react';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { readCategories, readProduct } from '../catalog/editedProduct';
import { ClassifyProductForm } from '../components/ClassifyProductForm';
import { CreationPage } from '../components/CreationPage';
import type { Categories, ClassifiedProduct } from '../useClassification';

const READ_EVERY_MS = 1000;

type Classified = { product: ClassifiedProduct; categories: Categories };

/** Reads a new product repeatedly, until the back end has found its category. */
function useClassifiedProduct(productId: string) {
  const [classified, setClassified] = useState<Classified>();
  const [hasFailed, setFailed] = useState(false);
  const isReading = !classified && !hasFailed;

  useEffect(() => {
    if (!isReading) return;
    let isWanted = true;
    const read = async () => {
      try {
        const [product, categories] = await Promise.all([readProduct(productId), readCategories()]);
        if (isWanted && product.category?.parent) setClassified({ product, categories });
      } catch (error) {
        if (!isWanted) return;
        logError(error);
        setFailed(true);
      }
    };
    read();
    const timer = setInterval(read, READ_EVERY_MS);
    return () => {
      isWanted = false;
      clearInterval(timer);
    };
  }, [isReading, productId]);

  return { classified, hasFailed, tryAgain: () => setFailed(false) };
}

/** Lets the user set a product's category and ingredient. */
export default function CreateProductClassifyContainer({
  navigation,
  route,
}: ScreenProps<'CreateProductClassifyContainer'>) {
  const { node, refetch } = route.params;
  const { id } = node.product;
  const { classified, hasFailed, tryAgain } = useClassifiedProduct(id);

  const goBack = () => {
    if (isScreenOpen(route)) navigation.goBack();
  };
  const openProduct = (productId: string) => {
    if (!isScreenOpen(route)) return;
    goBack();
    NavigationService.pushStack('ProductContainer', { node: { product: { id: productId } } });
  };

  if (classified) {
    return (
      <ClassifyProductForm {...classified} onBack={goBack} onDone={openProduct} refetch={refetch} />
    );
  }
  return (
    <CreationPage goBack={goBack} title="Classify Product">
      {hasFailed ? <TryAgain onPress={tryAgain} /> : <Loading />}
    </CreationPage>
  );
}
