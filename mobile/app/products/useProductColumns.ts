import { useScreenWidth } from '../components/hooks/useScreenWidth';

const LEAST_COLUMNS = 2;
const COLUMN_WIDTH = 180;

/** Returns the number of columns for products; two on a phone. */
export const useProductColumns = () =>
  Math.max(LEAST_COLUMNS, Math.floor(useScreenWidth().currentScreenWidth / COLUMN_WIDTH));
