/**
 * `Animated` would load two kinds of lists with everything that they need. Nobody animates a list.
 * This can go when React Native Web loads them at their first use.
 */
export default undefined;
