import type { Maybe } from '../../core/utils/maybe';
import { pluralize } from '../../core/utils/units';
import type { NutrientEdge } from '../nutrientGroups';
import { DetailedNutrition } from './DetailedNutrition';

type Props = {
  plan: {
    numberOfPeople?: Maybe<number>;
    numberOfDays?: Maybe<number>;
    plannutrientSet?: Maybe<{
      edges: readonly {
        node: Omit<NutrientEdge['node'], 'value'> & { individualDailyValue?: Maybe<number> };
      }[];
    }>;
  };
  /** Lets the user change the number of people and days. */
  onEdit?: () => void;
  topBorder?: boolean;
  bottomBorder?: boolean;
};

/** Shows the nutrients per person and day in a plan. */
export function PlanNutrition({ plan, onEdit, ...borders }: Props) {
  const { numberOfDays, numberOfPeople, plannutrientSet } = plan;
  if (!numberOfDays || !plannutrientSet?.edges.length) return null;
  const nutrients = plannutrientSet.edges.map(
    ({ node: { individualDailyValue, ...nutrient } }) => ({
      node: { ...nutrient, value: individualDailyValue },
    }),
  );
  const calories = nutrients.find(({ node }) => node.nutrient?.name === 'Calories')?.node.value;
  return (
    <DetailedNutrition
      {...borders}
      headerSubtitle="PER DAY"
      kcal={calories && Math.round(calories)}
      nutrients={nutrients}
      rightOnPress={onEdit}
      rightSubtitle={pluralize(numberOfDays, 'DAY', true)}
      rightTitle={
        numberOfPeople
          ? `${numberOfPeople} ${numberOfPeople === 1 ? 'PERSON' : 'PEOPLE'}`
          : undefined
      }
      title="Nutrition Summary"
    />
  );
}
