import type { RateApplication } from './rateApplication.types';

/** A web page has no store. */
export const rateApplication: RateApplication = () => {};
