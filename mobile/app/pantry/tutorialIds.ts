/** Under these names the device remembers which tutorial tooltips were seen. */
export const TOOLTIP_IDS = { scanReceiptFAB: 'scanReceiptFAB' } as const;
