/** The functions of the pantry tab's first screen that other code can call. */
type PurchaseSearch = {
  stopSearch: () => void;
  onOpenAddToPantryModal: () => void;
};

let mounted: PurchaseSearch | undefined;

export const setPurchaseSearchContainerRef = (screen: PurchaseSearch | null | undefined) => {
  mounted = screen ?? undefined;
};

export const getPurchaseSearchContainerRef = () => mounted;
