import { ask, signIn } from '../core/testing/testing.ts';

export type Category = { id: string; name: string; totalCount: number; updatedAt: string };
export type Purchase = {
  id: string;
  status: string;
  availableQuantity: number;
  consumedAt: string | null;
  expirationDate: string | null;
  frozen: boolean;
  product: { id: string; productName: string };
  pantrycategorySet: Connection<Category>;
};
export type Connection<Node> = {
  edges: { node: Node }[];
  pageInfo: { endCursor: string; hasNextPage: boolean };
  totalCount: number;
};

export const PURCHASE = `id status availableQuantity consumedAt expirationDate frozen
  product { id productName } pantrycategorySet { edges { node { id name } } }`;
export const PURCHASES = `edges { node { ${PURCHASE} } } pageInfo { endCursor hasNextPage } totalCount`;

export const nodes = <Node>({ edges }: { edges: { node: Node }[] }) =>
  edges.map(({ node }) => node);

export const productNames = (list: Connection<Purchase>) =>
  nodes(list).map(({ product }) => product.productName);

export const [nora, grace] = await Promise.all([signIn('Nora'), signIn('Grace')]);

export const categories = async (token: string, isActive: boolean | null = true) =>
  nodes(
    (
      await ask<{ householdPantryCategories: Connection<Category> }>(
        token,
        `query ($isActive: Boolean) {
          householdPantryCategories(isActive: $isActive) { edges { node { id name totalCount updatedAt } } }
        }`,
        { isActive },
      )
    ).data.householdPantryCategories,
  );

export const categoryNamed = async (token: string, name: string) =>
  (await categories(token)).find(category => category.name === name) as Category;

export const purchases = async (token: string, filter: string, variables = {}) =>
  (
    await ask<{ householdPurchases: Connection<Purchase> }>(
      token,
      `{ householdPurchases(${filter}) { ${PURCHASES} } }`,
      variables,
    )
  ).data.householdPurchases;

export const inPantry = async (token: string, searchTerm: string) =>
  nodes(await purchases(token, `searchTerm: "${searchTerm}"`))[0];

export const purchasesIn = async (
  { id }: Pick<Category, 'id'>,
  sortType: string,
  after = '',
  first = 500,
) =>
  (
    await ask<{ householdPurchasesForPantryCategory: Connection<Purchase> }>(
      nora,
      `query ($id: ID!, $sortType: String, $after: String, $first: Int) {
        householdPurchasesForPantryCategory(
          categoryId: $id, sortType: $sortType, after: $after, first: $first
        ) { ${PURCHASES} }
      }`,
      { id, sortType, after, first },
    )
  ).data.householdPurchasesForPantryCategory;
