/** The names under which the device remembers which tutorial tooltips were shown. */
export const TOOLTIP_IDS = { scanReceiptFAB: 'scanReceiptFAB' } as const;
