import { ToastService } from '../../../toast/toastService';
import { graphql } from '../../graphql';
import { answerTo } from '../../testing';
import { change } from '../changes/change';
import { defineChange } from '../changes/changeKinds';
import { client } from '../requests/client';
import { changeOfList, changeOfRecords } from '../requests/shownChange';

const CART = graphql(`
  query cart {
    shoppingCart(cartId: 3) {
      id
      shoppingcartitemSet {
        edges {
          node {
            id
            quantity
          }
        }
      }
    }
  }
`);
const TOTAL = graphql(`
  query total {
    shoppingCart(cartId: 3) {
      totalPrice
    }
  }
`);
const DELETE = graphql(`
  mutation deleteLine {
    deleteShoppingCartItem(cartId: "3", itemId: "7") {
      success
      message
    }
  }
`);

const line = (id: string, quantity: number) => ({ node: { id, quantity } });
const cart = (...edges: object[]) => ({
  shoppingCart: { id: '3', shoppingcartitemSet: { edges } },
});
const readCart = answerTo(CART);
const read = () => client.query({ query: CART, fetchPolicy: 'network-only' });
const shownLines = () =>
  client
    .readQuery({ query: CART })
    ?.shoppingCart?.shoppingcartitemSet.edges.map(({ node }) => `${node.id}: ${node.quantity}`);

const without7 = changeOfList(CART, list => ({
  ...list,
  shoppingcartitemSet: {
    ...list.shoppingcartitemSet,
    edges: list.shoppingcartitemSet.edges.filter(({ node }) => node.id !== '7'),
  },
}));
const four = changeOfRecords(['ShoppingCartItemNode:7'], { quantity: 4 });
const longer = changeOfRecords(['PlanNode:5'], { numberOfDays: 6 });

const SHOWN = { without7, four, longer };
const CHANGE = defineChange<keyof typeof SHOWN>({
  name: 'for this test',
  recordIds: name => [name],
  show: names => names.map(name => SHOWN[name]),
  send: (_, post) => post(DELETE, {}),
});

beforeEach(async () => {
  jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  readCart.mockResolvedValue(cart(line('7', 1), line('8', 1)) as never);
  await read();
});

test.each<[string, keyof typeof SHOWN, object, string[], string[]]>([
  ['saved', 'without7', { success: true }, ['8: 1'], ['8: 1', '9: 1']],
  ['saved', 'four', { success: true }, ['7: 4', '8: 1'], ['7: 4', '8: 1', '9: 1']],
  ['refused', 'without7', { success: false }, ['8: 1'], ['7: 1', '8: 1', '9: 1']],
  ['refused', 'four', { success: false }, ['7: 4', '8: 1'], ['7: 1', '8: 1', '9: 1']],
])(
  'a change that is %s shows at once, over a newer list too',
  async (_, shown, answer, at1st, then) => {
    const remove = answerTo(DELETE);
    let finish = () => {};
    remove.mockReturnValue(
      new Promise(resolve => {
        finish = () => resolve({ deleteShoppingCartItem: answer });
      }),
    );
    const sent = change(CHANGE, shown);
    expect(shownLines()).toEqual(at1st);
    readCart.mockResolvedValue(cart(line('7', 1), line('8', 1), line('9', 1)) as never);
    await read();
    expect(shownLines()).toEqual([...at1st, '9: 1']);
    finish();
    await sent;
    expect(shownLines()).toEqual(then);
  },
);

test('newer answers replace a change that was saved earlier', async () => {
  const PLANS = graphql(`
    query plans {
      pastPlans {
        edges {
          node {
            id
            name
            numberOfDays
          }
        }
      }
    }
  `);
  const readPlans = answerTo(PLANS);
  const shown = async (name: string, numberOfDays: number) => {
    readPlans.mockResolvedValue({
      pastPlans: { edges: [{ node: { id: '5', name, numberOfDays } }] },
    });
    await client.query({ query: PLANS, fetchPolicy: 'network-only' });
    const node = client.readQuery({ query: PLANS }, true)?.pastPlans.edges[0].node;
    return [node?.name, node?.numberOfDays];
  };
  await shown('Soups', 5);
  answerTo(DELETE, { deleteShoppingCartItem: { success: true } });
  await change(CHANGE, 'longer');
  expect(await shown('Stews', 7)).toEqual(['Stews', 7]);
});

test('a different selection is cached separately, and unchanged rows keep their identity', async () => {
  expect(client.readQuery({ query: TOTAL })).toBeNull();
  const rows = () => client.readQuery({ query: CART })?.shoppingCart?.shoppingcartitemSet.edges;
  const before = rows();
  readCart.mockResolvedValue(cart(line('7', 1), line('8', 2)) as never);
  await read();
  expect(rows()?.[0]).toBe(before?.[0]);
  expect(rows()?.[1].node.quantity).toBe(2);
});

test('a record is the same in whole answers and in its own entry', async () => {
  const PANTRY = graphql(`
    query pantry {
      householdPantryCategories {
        edges {
          node {
            purchases {
              edges {
                node {
                  id
                  status
                  availableQuantity
                }
              }
            }
          }
        }
      }
    }
  `);
  const UPDATE = graphql(`
    mutation update {
      updatePurchase(purchaseId: "3", availableQuantityFloat: 0.5) {
        purchase {
          id
          availableQuantity
        }
        purchaseList {
          id
          status
        }
      }
    }
  `);
  const node = { id: '3', status: 'CONSUMED', availableQuantity: 1 };
  answerTo(PANTRY, {
    householdPantryCategories: { edges: [{ node: { purchases: { edges: [{ node }] } } }] },
  } as never);
  await client.query({ query: PANTRY });
  const back = { purchase: { id: '3', availableQuantity: 0.5 } };
  answerTo(UPDATE, {
    updatePurchase: { ...back, purchaseList: [{ id: '3', status: 'IN_STOCK' }] },
  } as never);
  await client.mutate({ mutation: UPDATE });
  const shown = () => {
    const [category] = client.readQuery({ query: PANTRY })?.householdPantryCategories.edges ?? [];
    return category.node.purchases.edges[0].node;
  };
  expect(shown()).toMatchObject({ id: '3', status: 'IN_STOCK', availableQuantity: 0.5 });
  client.writeFragment({
    fragment: graphql('fragment left on PurchaseNode { id availableQuantity }'),
    data: { __typename: 'PurchaseNode', id: '3', availableQuantity: 0.2 } as never,
  });
  expect(shown().availableQuantity).toBe(0.2);

  await client.query({ query: PANTRY, fetchPolicy: 'network-only' });
  expect(client.cache.extract()).toMatchObject({ 'PurchaseNode:3': node });
});

test('a plan that reads only the main nutrients of a product leaves its page all of them', async () => {
  const PLAN = graphql(`
    query plan {
      plan {
        planitemSet {
          edges {
            node {
              product {
                id
                productnutrientSet(mainOnly: true) {
                  edges {
                    node {
                      id
                    }
                  }
                }
              }
            }
          }
        }
      }
    }
  `);
  const PRODUCT = graphql(`
    query product {
      product(id: "4") {
        id
        productnutrientSet {
          edges {
            node {
              id
            }
          }
        }
      }
    }
  `);
  const milk = (...nutrientIds: string[]) => ({
    id: '4',
    productnutrientSet: { edges: nutrientIds.map(id => ({ node: { id } })) },
  });
  answerTo(PRODUCT, { product: milk('calories', 'sodium') } as never);
  await client.query({ query: PRODUCT });
  answerTo(PLAN, {
    plan: { planitemSet: { edges: [{ node: { product: milk('calories') } }] } },
  } as never);
  await client.query({ query: PLAN });
  const shown = client.readQuery({ query: PRODUCT })?.product?.productnutrientSet.edges;
  expect(shown?.map(({ node }) => node.id)).toEqual(['calories', 'sodium']);
});

test('milk that is a substitute for cream still matches milk exactly', async () => {
  const MATCHES = graphql(`
    query pantryMatches($coreIngredientId: ID!) {
      pantryMatches(coreIngredientId: $coreIngredientId) {
        edges {
          node {
            id
            isMatchSubstitute
          }
        }
      }
    }
  `);
  const readMatches = answerTo(MATCHES);
  const isSubstituteFor = { milk: false, cream: true };
  for (const [coreIngredientId, isMatchSubstitute] of Object.entries(isSubstituteFor)) {
    readMatches.mockResolvedValue({
      pantryMatches: { edges: [{ node: { id: '3', isMatchSubstitute } }] },
    });
    await client.query({ query: MATCHES, variables: { coreIngredientId } });
  }
  const shown = client.readQuery({ query: MATCHES, variables: { coreIngredientId: 'milk' } });
  expect(shown?.pantryMatches.edges[0].node.isMatchSubstitute).toBe(false);
});
