import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { useOnMount } from '../../components/hooks/useOnMount';
import { SheetRow } from '../../components/sheets/SheetRow';
import { openSheetAbove, useSheet, useSheetState } from '../../core/sheets';
import type { Maybe } from '../../core/utils/maybe';
import { PlanNoteModal } from '../../planEditing/components/PlanNoteModal';
import type { PlannedRecipe } from '../../plans/planActions';
import type { KindOfFood, PlannedProduct } from '../../plans/planState';
import { useProduct } from '../../products/catalog/useProducts';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { ServingsRow } from '../../recipes/components/ServingsRow';
import { scaledServings, scaleFor } from '../../recipes/scale';
import { AddToPlanSheet } from './AddToPlanSheet';

/** Exactly one of `recipe`, `product` and `note` is given. */
type Props = {
  recipe?: PlannedRecipe;
  product?: PlannedProduct;
  note?: string;
  collectionItemId?: string;
  /** The factor by which the recipe's amounts are multiplied at first. */
  scaleFactor?: number;
  quantity?: number;
};

/** Returns undefined while the kind isn't known, and null if it has no usual category. */
const usualCategoryOf = (kind?: Maybe<KindOfFood>) =>
  kind && (kind.defaultPlanCategory?.name ?? null);

type RecipeProps = Props & { recipe: PlannedRecipe };

function AddRecipe({ recipe: given, scaleFactor: asked = 1, collectionItemId }: RecipeProps) {
  const { id } = given;
  const { servings: storedServings, classifiedCourse } = useRecipe(id).recipe ?? given;
  const [chosen, choose] = useSheetState<number | undefined>('servings', undefined);
  const servings = chosen ?? Math.max(1, Math.round(scaledServings(asked, storedServings)));
  const scaleFactor = chosen ? scaleFor(chosen, storedServings) : asked;
  return (
    <AddToPlanSheet
      collectionItemId={collectionItemId}
      kind="recipe"
      row={
        storedServings === undefined ? (
          <SheetRow label="SERVINGS" />
        ) : (
          <ServingsRow onSelect={choose} scaleFactor={scaleFactor} servings={servings} />
        )
      }
      usualCategory={usualCategoryOf(classifiedCourse)}
      variables={{ recipeId: id, scaleFactor }}
    />
  );
}

type ProductProps = Props & { product: PlannedProduct };

function AddProduct({ product: given, quantity: asked = 1, collectionItemId }: ProductProps) {
  const { category } = useProduct(given.id).product ?? given;
  const [chosen, choose] = useSheetState('quantity', asked);
  const { quantity, increase, decrease } = useQuantity({
    quantity: chosen,
    steps: 'whole',
    onChange: choose,
  });
  return (
    <AddToPlanSheet
      collectionItemId={collectionItemId}
      kind="product"
      row={
        <SheetRow label="QUANTITY">
          <QuantityPill
            iconSize={25}
            onDecrease={quantity > 1 ? decrease : undefined}
            onIncrease={increase}
          >
            {quantity}
          </QuantityPill>
        </SheetRow>
      }
      usualCategory={usualCategoryOf(category)}
      variables={{ productId: given.id, quantity }}
    />
  );
}

function AddNote({ note }: { note: string }) {
  const { keepOpen } = useSheet();
  useOnMount(keepOpen);
  // This sheet stays below, because a note that isn't in a plan yet is stored nowhere else.
  const edit = () => openSheetAbove(<PlanNoteModal text={note} />);
  return (
    <AddToPlanSheet
      kind="note"
      row={<SheetRow label="NOTE" onPress={edit} value={note} />}
      usualCategory={null}
      variables={{ note }}
    />
  );
}

/** The sheet that adds a recipe, a product or a note to one of the user's plans. */
export function AddToPlanModal({ recipe, product, note = '', ...options }: Props) {
  if (recipe) return <AddRecipe {...options} recipe={recipe} />;
  if (product) return <AddProduct {...options} product={product} />;
  return <AddNote note={note} />;
}
