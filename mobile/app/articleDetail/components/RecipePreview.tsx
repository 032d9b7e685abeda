import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Fragment, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { FeaturedRecipe } from '../../articles/catalog/articlesCatalog';
import { ThemeTabs } from '../../components/common/ThemeTabs';
import { LINE_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getImageUrl } from '../../core/utils/images';
import { getIngredientUnitQuantityString } from '../../core/utils/ingredientAmounts';
import { toggled } from '../../core/utils/toggled';
import { pluralize } from '../../core/utils/units';
import { ListHeading } from '../../recipeDetail/components/ListHeading';
import { getStepHeadings } from '../../recipeDetail/directionSteps';

type Props = { recipe: FeaturedRecipe };

function Ingredients({ recipe }: Props) {
  const lines = recipe.recipeingredientSet.edges.map(({ node }) => node);
  return (
    <View>
      {lines.map((line, index) => {
        const section = line.section?.toUpperCase() ?? '';
        const isNew = section !== (lines[index - 1]?.section?.toUpperCase() ?? '');
        const heading = isNew
          ? section
          : index === 0 && pluralize(lines.length, 'INGREDIENT', true);
        const amount = getIngredientUnitQuantityString(line);
        return (
          <Fragment key={line.id}>
            {!!heading && <ListHeading text={heading} />}
            <View style={styles.row}>
              <Image
                accessible={false}
                source={{ uri: getImageUrl(line.coreIngredient?.imageFile) }}
                style={styles.picture}
              />
              <View style={styles.texts}>
                <Text style={TEXTS.text}>{`${amount} ${line.baseIngredient}`.toLowerCase()}</Text>
                {!!line.preparationNotes && (
                  <Text style={styles.notes}>{line.preparationNotes}</Text>
                )}
              </View>
            </View>
          </Fragment>
        );
      })}
    </View>
  );
}

function Directions({ recipe }: Props) {
  const [done, setDone] = useState<ReadonlySet<string>>(new Set());
  const steps = recipe.recipedirectionSet.edges;
  const headings = getStepHeadings(steps);
  return (
    <View>
      {steps.map(({ node: { id, rawDirectionString } }, index) => {
        const isDone = done.has(id);
        return (
          <Fragment key={id}>
            {!!headings[index] && <ListHeading text={headings[index]} />}
            <TouchableOpacity
              accessibilityRole="checkbox"
              aria-checked={isDone}
              onPress={() => setDone(toggled(done, id))}
              style={styles.row}
            >
              {isDone ? (
                <FontAwesome color={THEME_GREEN} name="check-circle" size={22} />
              ) : (
                <Text style={styles.number}>{index + 1}</Text>
              )}
              <Text style={[styles.step, isDone && styles.done]}>{rawDirectionString}</Text>
            </TouchableOpacity>
          </Fragment>
        );
      })}
    </View>
  );
}

const TABS = ['INGREDIENTS', 'DIRECTIONS'] as const;

/** Shows a recipe's ingredients and steps: side by side in a wide window, otherwise in two tabs. */
export function RecipePreview({ recipe, isWide }: Props & { isWide: boolean }) {
  const [tab, setTab] = useState<(typeof TABS)[number]>('INGREDIENTS');
  if (!isWide) {
    return (
      <View>
        <ThemeTabs currentTab={tab} onChange={setTab} tabs={TABS} />
        {tab === 'INGREDIENTS' ? <Ingredients recipe={recipe} /> : <Directions recipe={recipe} />}
      </View>
    );
  }
  return (
    <View style={styles.columns}>
      <View style={styles.column}>
        <Text style={styles.title}>Ingredients</Text>
        <Ingredients recipe={recipe} />
      </View>
      <View style={styles.column}>
        <Text style={styles.title}>Directions</Text>
        <Directions recipe={recipe} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 48 },
  column: { flex: 1, gap: 12 },
  title: { ...TEXTS.title, textAlign: 'center' },
  row: {
    alignItems: 'center',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  picture: { borderRadius: 8, height: 48, width: 48 },
  texts: { flex: 1, gap: 3 },
  notes: { ...TEXTS.detail, fontStyle: 'italic' },
  number: { ...TEXTS.name, color: TEXT_SOFT, textAlign: 'center', width: 22 },
  step: { ...TEXTS.text, flex: 1, lineHeight: 24 },
  done: { color: TEXT_SOFT, textDecorationLine: 'line-through' },
});
