import { AppColors } from '../core/theme/colors';
import type { Maybe } from '../core/utils/maybe';

/** Of a household that has not chosen one. */
export const DEFAULT_SUBSTITUTION_LEVEL = 3;

const MATCH_LABELS: Record<number, string> = {
  1: 'Exact Match',
  2: 'Close Match',
  3: 'Broad Match',
  4: 'Stretch Match',
  5: 'Custom Match',
};

/** How far a purchase is from what a recipe asks for, in words and in its colour. */
export function describeMatch(level: Maybe<number>) {
  const known = level || DEFAULT_SUBSTITUTION_LEVEL;
  return { label: MATCH_LABELS[known], color: AppColors.substitutionColors[known] };
}
