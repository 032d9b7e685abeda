// Words that describe the size of a piece or a unit, in the form of alternatives for
// regular expressions.

export const SIZE = 'large|small|medium|lg|lge|md|med|sm|big|jumbo';

/** Words that describe the size of a unit: "heaping tablespoon", "thin slices". */
export const FULLNESS =
  'thin|thick|heaping|heaped|scant|generous|rounded|level|good|full|fat|fresh|whole|packed|loosely|lightly|firmly|tightly';
