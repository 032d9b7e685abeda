export function triggerHapticFeedback() {}
