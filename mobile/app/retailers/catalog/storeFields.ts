import { type FragmentOf, graphql } from '../../core/data/graphql';

/** The fields of a retailer that lists and connections need. */
export const storeGQL = graphql(`
  fragment store on StoreNode {
    id
    name
    imageLink
    url
    loginUrl
    canScrape
    imapiBroken
    shoppingCartEnabled
    importOnline
    importInstore
    locationsAvailable
    locationless
    nativeWebviewConnectEnabled
    nativeWebviewImportEnabled
  }
`);

export type StoreNode = FragmentOf<typeof storeGQL>;
