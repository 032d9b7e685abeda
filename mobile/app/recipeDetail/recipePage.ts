import {
  getIngredientUnitQuantityString,
  isConvertedToMetric,
  type MeasuredIngredient,
} from '../core/amounts/ingredientAmounts';
import { html } from '../core/sharing/html';
import { getImage } from '../core/utils/images';
import type { Maybe } from '../core/utils/maybe';
import { formatTimeFromSeconds } from '../core/utils/times';
import { getStepHeadings } from '../recipes/stepHeadings';
import { countedFood } from './countedFood';

type PrintedLine = MeasuredIngredient & {
  rawIngredientString?: Maybe<string>;
  baseIngredient?: Maybe<string>;
  preparationNotes?: Maybe<string>;
  /** The part of the dish that needs it, such as "Icing". */
  section?: Maybe<string>;
};

type PrintedStep = { node: { rawDirectionString?: Maybe<string>; section?: Maybe<string> } };

type PrintedRecipe = {
  title?: Maybe<string>;
  publisher?: Maybe<string>;
  timeSeconds?: Maybe<number>;
  servings?: Maybe<number>;
  getCalories?: Maybe<number>;
  recipeingredientSet?: Maybe<{ edges: readonly { node: PrintedLine }[] }>;
  recipedirectionSet?: Maybe<{ edges: readonly PrintedStep[] }>;
};

/** The QR codes that open the recipe in the application, as PNG in Base64. */
type QrCodes = { qrViewData?: Maybe<string>; qrCookedData?: Maybe<string> };

const STYLE = html`
  <style>
    body { width: 90%; margin-left: 20px; color: #333; font: 13px Lato-Regular, Lato, sans-serif; }
    h1, h2 { font-family: Lato-Bold, Lato, sans-serif; }
    h1 { font-size: 19px; text-align: center; }
    h2 { border-bottom: 1px solid #dedede; font-size: 15px; }
    h3 { break-after: avoid; font-size: 11px; margin: 10px 0 6px -20px; }
    .publisher { font-size: 11px; text-align: center; }
    .row { display: flex; justify-content: center; text-align: center; }
    .stats > div { width: 33.3%; }
    .codes { height: 90px; gap: 40px; font-size: 8px; }
    .codes img { display: block; height: 78px; margin: auto; }
    .codes div { position: relative; }
    .codes .logo { background: white; border-radius: 4px; height: 22px; left: 0; padding: 2px; position: absolute; right: 0; top: 26px; }
    ol li { margin-bottom: 3px; }
  </style>`;

const toStat = (label: string, value: Maybe<string | number>) =>
  !!value && html`<div>${label}: ${value}</div>`;

const toQrCode = (data: Maybe<string>, caption: string) =>
  !!data &&
  html`
      <div>
        <img src="data:image/png;base64,${data}" alt="view in app qr code">${caption}
        <img class="logo" src="${getImage('assets/larderix_icon_green.png')}" alt="">
      </div>`;

/**
 * Returns an ingredient for the chosen number of servings, in the user's units. If these are the
 * author's, it stays as the author wrote it.
 */
function toLine(line: PrintedLine, scaleFactor: number) {
  const isChanged = scaleFactor !== 1 || isConvertedToMetric(line.unitName);
  const amount = isChanged && getIngredientUnitQuantityString(line, scaleFactor);
  if (!amount || !line.baseIngredient) return line.rawIngredientString;
  const count = (line.imperialUnitQuantity ?? 0) * scaleFactor;
  const food = line.unitName ? line.baseIngredient : countedFood(count, line.baseIngredient);
  const notes = line.preparationNotes ? `, ${line.preparationNotes}` : '';
  return `${amount} ${food}${notes}`;
}

/**
 * Returns the ingredients under the parts of the dish that need them: both the cake and its icing
 * may need "1 cup sugar".
 */
function toIngredients(lines: readonly { node: PrintedLine }[], scaleFactor: number) {
  let shown: Maybe<string>;
  return lines.map(({ node }) => {
    const heading = node.section && node.section !== shown ? node.section : undefined;
    shown = node.section || shown;
    const line = html`<li>${toLine(node, scaleFactor)}</li>`;
    return html`${!!heading && html`<h3>${heading.toUpperCase()}</h3>`}${line}`;
  });
}

/** Returns the steps with the headings that the screen shows. */
function toSteps(steps: readonly PrintedStep[]) {
  const hasSections = steps.some(({ node }) => node.section);
  const headings = hasSections ? getStepHeadings(steps) : [];
  return steps.map(({ node }, index) => {
    const heading = headings[index];
    return html`${!!heading && html`<h3>${heading}</h3>`}<li>${node.rawDirectionString}</li>`;
  });
}

/** Returns the HTML page that is printed. */
export function toRecipePage({
  recipe,
  scaleFactor = 1,
  qrViewData,
  qrCookedData,
}: { recipe: PrintedRecipe; scaleFactor?: number } & QrCodes) {
  const ingredients = recipe.recipeingredientSet?.edges ?? [];
  const directions = recipe.recipedirectionSet?.edges;
  return html`<!DOCTYPE html>
<html>
  <head><meta charset="utf-8"><title>${recipe.title}</title>${STYLE}</head>
  <body>
    <h1>${recipe.title}</h1>
    ${!!recipe.publisher && html`<p class="publisher">From the Kitchen of ${recipe.publisher}</p>`}
    <div class="row stats">
      ${toStat('Total Time', formatTimeFromSeconds(recipe.timeSeconds || null))}
      ${toStat('Servings', Math.round((recipe.servings ?? 0) * scaleFactor))}
      ${toStat('Calories', recipe.getCalories)}
    </div>
    <h2>Ingredients</h2>
    <ul>${toIngredients(ingredients, scaleFactor)}</ul>
    ${
      !!directions &&
      html`
    <h2>Directions</h2>
    <ol>${toSteps(directions)}</ol>`
    }
    <div class="row codes">
      ${toQrCode(qrViewData, 'View in Larderix')}
      ${toQrCode(qrCookedData, 'I Cooked This!')}
    </div>
  </body>
</html>`.text;
}
