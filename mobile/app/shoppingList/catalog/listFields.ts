import { graphql, type ResultOf } from '../../core/data/graphql';

const unitGQL = graphql(`
  fragment unit on UnitNode {
    id
    name
    pluralName
    unitType
  }
`);

const listRecipeGQL = graphql(`
  fragment listRecipe on RecipeNode {
    id
    title
    imageFile
    smallImageFile
    servings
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
      id
      productName
      weight
      quantityInGramsOrMl
      defaultUnit {
        ...unit
      }
      largeImageFile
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
  [unitGQL],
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
        ...listRecipe
      }
    }
  `,
  [listRecipeGQL],
);

const listItemGQL = graphql(
  `
    fragment listItem on ShoppingListItemNode {
      id
      title
      itemType
      quantity
      quantityInGramsOrMl
      onTheList
      completed
      deleted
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
  [unitGQL, listProductGQL, recipeLineGQL],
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
              ...listRecipe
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
  [listRecipeGQL, listItemGQL],
);
