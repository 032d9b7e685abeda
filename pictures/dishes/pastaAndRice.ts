/*
 * Draws pasta and rice dishes as SVG strings, each made by a function that takes the random source
 * r. Background and plate come first, then the starch as a base, then toppings and garnish, since
 * later markup covers earlier markup. Bowls, pans and pots receive their contents as a nested
 * string with 0, 0 at the middle, whereas plated food is moved to the plate by its own at calls.
 * The lasagna is the exception in method: a local helper builds its slice from hand-drawn shapes.
 */
import {
  at,
  type Pictures,
  type Random,
  ring,
  scatter,
  solid,
  spread,
  spreadBox,
} from '../canvas.ts';
import * as food from '../food.ts';
import { bowl, checked, painted, pan, plate, pot, surface, wooden } from '../table.ts';

/**
 * Draws the slice around its own origin, so the caller decides where it sits. The inner helpers
 * close over r, so each call draws fresh random values and the layers differ.
 */
const lasagnaSlice = (r: Random) => {
  // One wavy pasta edge: the first curve spans 62 units and seven t commands repeat it, giving 8 *
  // 62 = 496, from -248 to 248. Each t mirrors the previous control point, so the bends alternate
  // down and up, and the single random height sets the whole wave.
  const sheet = (y: number) =>
    solid(
      'small',
      `<path d="M-248 ${y}q31 ${r.between(9, 20)} 62 0t62 0t62 0t62 0t62 0t62 0t62 0t62 0" fill="none" stroke="#F6CE7C" stroke-width="21"/>`,
    );
  // A band of sauce reaching from 30 above y to 32 below it, with random lumps on top. The lumps
  // are laid out around 0, 0 and get their height from the surrounding at.
  const sauce = (y: number) =>
    at(
      0,
      y,
      solid('round', '<rect x="-246" y="-30" width="496" height="62" rx="26" fill="#B93A1C"/>') +
        scatter(spreadBox(r, 160, 480, 50, 26), () =>
          food.lump(r, 'small', 20, 14, 0.25, r.pick(['#8E3F24', '#7A3520', '#D4502A'])),
        ),
    );
  // Outline of the melted top, with a nearly straight upper edge and uneven drips below. Each T
  // takes its control point by mirroring the one before, so moving one drip also bends the later
  // ones until the next Q.
  const cheese =
    'M-272 60L-182 -82Q0 -98 282 -82L248 60Q250 130 222 114T180 92T130 154T74 104T10 100T-50 138T-102 102T-160 106T-206 164T-250 110Q-274 90 -272 60Z';
  // Painted back to front: blurred shadow, right side face, dark front face, layers, cheese,
  // herbs. The layers run from the bottom up, so each higher one overlaps the one beneath. Sauce
  // sits 38 above its sheet: for 220 it is centred on 182 and spans 152 to 214. The cheese is
  // shifted by -118, so its lowest listed point, 164, ends at 46 and drips over the front. The
  // shadow needs a filter with the id hazy in the SVG that receives this markup.
  return (
    '<ellipse cx="20" cy="240" rx="290" ry="40" fill="#3d1606" opacity="0.35" filter="url(#hazy)"/>' +
    solid('round', '<path d="M246 -40L290 -190V40L246 226Z" fill="#9A4A26"/>') +
    '<rect x="-240" y="-110" width="484" height="330" fill="#8E2F18"/>' +
    [220, 140, 60].map(y => sheet(y) + sauce(y - 38)).join('') +
    at(10, -118, food.melted(r, 215, '#F6C05A', 0.36, cheese)) +
    at(20, -130, food.sprig(-80, 84) + food.leaf(60, 72))
  );
};

/**
 * In the macaroni, the melted patches share one group with opacity 0.9. Group opacity applies to
 * the finished group, so overlapping patches don't darken where they cross, as separate opacities
 * would. Chopsticks are added without at, so their path uses canvas coordinates.
 */
export const pastaAndRice: Pictures = {
  'spaghetti-pomodoro': r =>
    checked('#FDF3E3', '#D9534A', 55) +
    at(455, 455, plate(360, '#FFFDF8')) +
    at(450, 450, food.noodles(r, 245, '#FFCB69', 13, 95)) +
    at(448, 420, food.tomatoSauce(r, 118)) +
    at(
      448,
      420,
      scatter(spread(r, 7, 100, 62), () => food.tomatoHalf(32, r.between(0, 360))),
    ) +
    at(450, 415, food.sprig(-60, 100) + food.leaf(60, 92) + food.leaf(150, 88)) +
    at(450, 440, food.crumbs(r, 185, 40, '#FBEDC0', 7)) +
    at(100, 115, food.tomato(90)) +
    at(215, 65, food.tomato(62)) +
    at(825, 805, food.prop('1f9c4', 170, 10)),

  // The slice's front face reaches 220 below its origin, so at 440 its foot lies at 660.
  lasagna: r =>
    painted('#D9A27A') +
    at(455, 470, plate(372, '#FFFDF9', '#C93A2B')) +
    at(440, 440, lasagnaSlice(r)) +
    at(230, 690, food.sprig(-70, 84)) +
    at(95, 110, food.tomato(70)),

  'mushroom-risotto': r =>
    painted('#6E8B74') +
    at(455, 455, plate(360, '#F8F2E7', '#C9A86A')) +
    at(455, 455, food.grains(r, 245, '#F2DDAE', 15, 7.5, 430)) +
    at(
      455,
      450,
      scatter(spread(r, 17, 190, 84), () => food.mushroomSlice(52, r.between(0, 360), '#B37A45')),
    ) +
    at(
      455,
      450,
      scatter(spread(r, 9, 205, 90), () => food.shaving(r, 40)),
    ) +
    at(455, 450, food.choppedHerbs(r, 210, 46)) +
    at(440, 440, food.twig(-35, 130, '#5E8C4A', 15, 9)) +
    at(455, 450, food.dust(r, 220, 70, '#3A1A10', 3)) +
    at(95, 110, food.mushroomWhole(90)) +
    at(205, 60, food.mushroomWhole(56)),

  'mac-and-cheese': r =>
    checked('#FFF4DA', '#F2A93B', 48) +
    at(
      450,
      460,
      pan(
        335,
        '#2F3B45',
        `<circle r="290" fill="#F3A72A"/>` +
          scatter(spread(r, 95, 275, 46), () => food.tube(r.between(0, 360), 58, 27, '#FAC13F')) +
          `<g opacity="0.9">${scatter(spread(r, 12, 220, 105), () => food.melted(r, 58, '#F8B634'))}</g>` +
          food.crumbs(r, 270, 130, '#C9822E', 9) +
          food.dust(r, 260, 90, '#B8381A', 4) +
          at(0, 0, food.parsley(-70, 30) + food.parsley(60, 30)),
        140,
      ),
    ) +
    at(820, 810, food.prop('1f9c0', 220, 10)),

  'pad-thai': r =>
    painted('#3D7D78') +
    at(455, 455, plate(360, '#F7EEDF', '#3D7D78')) +
    at(445, 460, food.noodles(r, 225, '#E2A45A', 19, 70)) +
    at(
      445,
      450,
      scatter(spread(r, 15, 205, 80), () => food.cube(30, '#E8B765', r.between(0, 90))),
    ) +
    at(
      445,
      450,
      scatter(spread(r, 20, 215, 55), () => food.sprout(r.between(0, 360), 74)),
    ) +
    at(
      445,
      450,
      scatter(spread(r, 14, 210, 65), () => food.strip(62, 12, r.between(0, 180), '#5FA63F', 0.15)),
    ) +
    at(570, 340, food.crumbs(r, 75, 44, '#D39A54', 13)) +
    at(660, 600, food.citrusWedge(74, -35, ...food.LIME)) +
    at(
      445,
      450,
      scatter(spread(r, 7, 190, 85), () => food.parsley(r.between(0, 360), 27)),
    ) +
    at(100, 130, food.citrusSlice(84, ...food.LIME)) +
    food.chopsticks('M10 640L330 905M-20 690L270 925', '#8A4B2A'),

  'fried-rice': r =>
    painted('#D9533F') +
    at(
      455,
      455,
      bowl(
        335,
        '#2E5F73',
        surface(295, '#E2C285') +
          food.grains(r, 272, '#F6E3B4', 15, 6.5, 560) +
          scatter(spread(r, 30, 250, 58), () => food.pea(17)) +
          scatter(spread(r, 26, 250, 60), () => food.cube(15, '#F58A2E', r.between(0, 90))) +
          scatter(spread(r, 13, 235, 88), () => food.lump(r, 'round', 38, 27, 0.2, '#FCC93F')) +
          food.greenRings(r, 245, 30, 12) +
          food.sesame(r, 240, 36),
      ),
    ) +
    food.chopsticks('M700 -10L890 560M755 -20L920 500', '#F3D9A4'),

  // The lemon sweep from 10 to 370 is a full turn, and degrees + 90 turns each wedge along with
  // its spot on the rim.
  paella: r =>
    wooden(r, '#C9905A') +
    at(
      450,
      455,
      pot(
        360,
        '#39424C',
        surface(318, '#E2982A') +
          food.grains(r, 300, '#F5B83D', 14, 7, 620) +
          scatter(spread(r, 9, 235, 130), () => food.chunk(r, 58, '#B9642A')) +
          scatter(spread(r, 13, 265, 85), () => food.chorizo(30)) +
          scatter(spread(r, 10, 250, 110), () => food.shrimp(r.between(0, 360), 42)) +
          scatter(spread(r, 24, 275, 60), () => food.pea(14)) +
          ring(6, 265, 10, 370)
            .map(({ x, y, degrees }) => at(x, y, food.citrusWedge(56, degrees + 90)))
            .join('') +
          scatter(spread(r, 10, 240, 90), () => food.parsley(r.between(0, 360), 27)),
      ),
    ),

  // Seven toppings circle the egg, and place selects one function from the array. Wrapping them in
  // functions means only the chosen topping is built and draws from r; plain strings would build
  // all seven at every place. Keep the ring count and the array length equal, since a place beyond
  // the array gives undefined and the call throws. Rows run at degrees + 90 while their strips lie
  // near degrees: at 0 the row runs at 90 and carrot strips stay within 12 of 0. The egg follows
  // the ring, so it covers the inner ends.
  bibimbap: r =>
    painted('#5B6F8E') +
    at(
      455,
      455,
      bowl(
        345,
        '#20252E',
        surface(305, '#F3EBDB') +
          food.grains(r, 285, food.RICE, 15, 7, 520) +
          ring(7, 178, -90, 270)
            .map(({ x, y, degrees }, place) =>
              at(
                x,
                y,
                [
                  () =>
                    scatter(spread(r, 13, 74, 28), () =>
                      food.leaf(r.between(0, 360), 62, '#2F7A35', 0.7),
                    ),
                  () =>
                    food.row(11, 13, degrees + 90, () =>
                      food.strip(112, 11, degrees + r.between(-12, 12), '#F5852A', 0.08),
                    ),
                  () => scatter(spread(r, 32, 78, 24), () => food.meatball(r, 17, '#7A4327')),
                  () => scatter(spread(r, 15, 76, 36), () => food.sprout(r.between(0, 360), 78)),
                  () =>
                    food.row(8, 19, degrees + 90, () => food.mushroomSlice(42, degrees, '#9A6B45')),
                  () =>
                    food.row(10, 15, degrees + 90, () =>
                      food.strip(112, 13, degrees + r.between(-10, 10), '#A9CF6C', 0.08),
                    ),
                  () =>
                    scatter(spread(r, 17, 74, 34), () =>
                      food.lump(r, 'small', 27, 17, 0.2, r.pick(['#E0512E', '#F39A6A', '#F7D9B4'])),
                    ),
                ][place](),
              ),
            )
            .join('') +
          at(0, 0, food.friedEgg(r, 112)) +
          at(64, 64, food.syrup(r, 34, '#B3200F')) +
          food.sesame(r, 120, 40),
      ),
    ),
};
