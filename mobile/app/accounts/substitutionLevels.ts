import { AppColors } from '../core/theme/colors';
import type { Maybe } from '../core/utils/maybe';

/** The level of a household that hasn't chosen one. */
export const DEFAULT_SUBSTITUTION_LEVEL = 3;

const MATCH_LABELS: Record<number, string> = {
  1: 'Exact Match',
  2: 'Close Match',
  3: 'Broad Match',
  4: 'Stretch Match',
  5: 'Custom Match',
};

/** Describes in words and with a colour how well a purchase matches a recipe's ingredient. */
export function describeMatch(level: Maybe<number>) {
  const known = level || DEFAULT_SUBSTITUTION_LEVEL;
  return { label: MATCH_LABELS[known], color: AppColors.substitutionColors[known] };
}
