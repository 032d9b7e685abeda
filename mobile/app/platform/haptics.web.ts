export function lightImpact() {}
