/** What the pantry tab's first screen offers to code outside it. */
type PurchaseSearch = { stopSearch: () => void; onOpenAddToPantryModal: () => void };

let mounted: PurchaseSearch | undefined;

export const setPurchaseSearchContainerRef = (screen: PurchaseSearch | null | undefined) => {
  mounted = screen ?? undefined;
};

export const getPurchaseSearchContainerRef = () => mounted;
