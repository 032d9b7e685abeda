import { graphql, type ResultOf } from '../../core/data/graphql';
import { recipeSummaryGQL } from '../../plans/catalog/planFields';

export const unitGQL = graphql(`
  fragment unit on UnitNode {
    id
    name
    pluralName
    unitType
  }
`);

const listProductGQL = graphql(
  `
    fragment listProduct on ProductNode {
      id
      productName
      weight
      quantityInGramsOrMl
      defaultUnit {
        ...unit
      }
      largeImageFile
    }
  `,
  [unitGQL],
);

/** What a new list item needs of its product until the back end has stored it. */
export const newListProductGQL = graphql(
  `
    fragment newListProduct on ProductNode {
      ...listProduct
      category {
        id
        parent {
          id
          name
        }
      }
      coreIngredient {
        id
      }
    }
  `,
  [listProductGQL],
);
export type NewListProduct = ResultOf<typeof newListProductGQL>;

const recipeLineGQL = graphql(
  `
    fragment recipeLine on RecipeIngredientNode {
      id
      baseIngredient
      unitName
      imperialUnitQuantity
      unitType
      quantityInGramsOrMl
      rawIngredientString
      coreIngredient {
        id
        name
        defaultProductId
      }
      recipe {
        ...recipeSummary
      }
    }
  `,
  [recipeSummaryGQL],
);

/** What others may have decided since: the cache learns it from the answer to each change. */
export const listItemStateGQL = graphql(`
  fragment listItemState on ShoppingListItemNode {
    id
    title
    quantity
    quantityInGramsOrMl
    onTheList
    completed
    quantityInBag
    deleted
  }
`);

const listItemGQL = graphql(
  `
    fragment listItem on ShoppingListItemNode {
      ...listItemState
      itemType
      createdAt
      group {
        id
        quantityInGramsOrMl
        coreIngredient {
          id
          name
        }
      }
      unit {
        ...unit
      }
      user {
        id
        firstName
      }
      coreIngredient {
        id
        gramsOfPiece
        defaultUnit {
          ...unit
        }
        defaultProduct {
          ...listProduct
        }
      }
      product {
        ...listProduct
      }
      recipeIngredient {
        ...recipeLine
      }
      category {
        id
        parent {
          id
          name
        }
      }
      temporaryId
    }
  `,
  [listItemStateGQL, unitGQL, listProductGQL, recipeLineGQL],
);

export const shoppingListGQL = graphql(
  `
    fragment shoppingList on ShoppingListNode {
      id
      completedAt
      store {
        id
      }
      shoppinglistrecipeSet {
        totalCount
        edges {
          node {
            id
            onTheListItemsCount
            scaleFactor
            recipe {
              ...recipeSummary
            }
          }
        }
      }
      shoppingListItemsNotOnTheList {
        ...listItem
      }
      shoppinglistitemSet {
        totalCount
        edges {
          node {
            ...listItem
          }
        }
      }
    }
  `,
  [recipeSummaryGQL, listItemGQL],
);
