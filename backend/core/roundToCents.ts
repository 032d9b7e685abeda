export const roundToCents = (dollars: number) => Math.round(dollars * 100) / 100;
