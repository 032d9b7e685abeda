/** `Animated` would load two kinds of lists with everything that they need. Nobody animates a list. */
export default undefined;
