import { MultiTypeAverageWindow as AverageSizes } from '@shopify/flash-list/dist/utils/AverageWindow';

export { AverageWindow } from '@shopify/flash-list/dist/utils/AverageWindow';

const USUAL_ROW_PX = 90;

/**
 * Replaces which size FlashList expects of rows that it hasn't measured yet. It expects 200 pixels,
 * so a list that opens rendered half of what is visible, measured it, and rendered the rest. This
 * can go when FlashList can be told the size.
 */
export class MultiTypeAverageWindow extends AverageSizes {
  constructor(measuredRows: number) {
    super(measuredRows, USUAL_ROW_PX);
  }
}
