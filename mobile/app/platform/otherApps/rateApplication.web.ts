import type { RateApplication } from './rateApplication.types';

/** Web pages have no application store. */
export const rateApplication: RateApplication = () => {};
