// What the back end tells devices by itself, through WebSockets.

/** The messages that all devices of a household receive on the general channel. */
export type GeneralMessage =
  | { payload_type: 'shopping_list'; actions: ['update_shopping_list'] }
  | {
      payload_type: 'shopping_cart';
      cart_id?: string;
      /** Messages can arrive out of order. One with a lower number than the last one is ignored. */
      signature?: number;
      actions: ('update_all' | 'set_loading')[];
      loading?: boolean;
      loading_cart_ids?: string[];
    }
  | { payload_type: 'store_connection'; store_connection_id: string; credentials_status: string }
  | {
      payload_type: 'store_orders_processed';
      store_connection_id: string;
      processed_order_ids: string[];
      still_pending: boolean;
      purchase_ids: string[];
    }
  | {
      payload_type: 'new_recipes';
      refresh_pantry?: true;
      /** Only these purchases have changed, and all lists still contain the same purchases. */
      purchase_ids?: string[];
      /** True when matching recipes to the pantry begins, false when new matches are there. */
      recalculating_recipes?: boolean;
    }
  | { payload_type: 'import_recipe'; recipe_id: string; loading: boolean }
  | { payload_type: 'plan'; actions: ['update_plan'] }
  /** Contains nothing except the change numbers that every message brings. */
  | { payload_type: 'news' };

/** The result, a message to show, or the step that begins. */
type Progress<Result> = Result | { error: string } | { step: string };

/** Work whose end the user awaits on a screen of its own: each kind has a channel. */
export type ProgressMessages = {
  receiptprogress: Progress<{
    success: true;
    invoice_id: number;
    /** The household has added this receipt before. */
    is_reviewed?: boolean;
  }>;
  recipeimageimportprogress: Progress<{ success: true; recipe_id: string }>;
};
export type ProgressChannel = keyof ProgressMessages;
