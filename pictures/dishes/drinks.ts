import { at, type Pictures } from '../canvas.ts';
import * as food from '../food.ts';
import { counter } from '../table.ts';

export const drinks: Pictures = {
  'mango-lassi': r =>
    counter('#D9653B', '#FBE3B8', 640) +
    [
      [300, 1.02],
      [580, 1.18],
    ]
      .map(([x, scale]) =>
        at(
          x,
          760,
          food.glass(
            r,
            'tall',
            [
              ['#FBB12E', 0.78],
              ['#FFE0A0', 0.1],
            ],
            food.straw(36, '#F6EFE2', '#E0402A') +
              at(0, -416, `<g transform="scale(1 0.3)">${food.dust(r, 74, 60, '#8A5A20', 4)}</g>`),
          ),
          scale,
        ),
      )
      .join('') +
    at(800, 790, food.prop('1f96d', 230, 12)) +
    at(110, 810, food.prop('1f96d', 180, -18)),

  'green-smoothie': r =>
    counter('#F5D65B', '#FFFDF4', 640) +
    [
      [315, 1.18],
      [595, 1.02],
    ]
      .map(([x, scale]) =>
        at(
          x,
          760,
          food.glass(
            r,
            'tall',
            [
              ['#6FB536', 0.8],
              ['#9BD262', 0.1],
            ],
            food.straw(30, '#FFFFFF', '#3E8B38') + at(84, -440, food.citrusSlice(52, ...food.LIME)),
          ),
          scale,
        ),
      )
      .join('') +
    at(110, 800, food.prop('1f34c', 210, -8)) +
    at(800, 800, food.prop('1f951', 200, 10)) +
    at(760, 860, food.sprig(190, 110)),

  'mint-lemonade': r =>
    counter('#7CC6D9', '#F6E9CF', 640) +
    [
      [290, 1.05],
      [580, 1.2],
    ]
      .map(([x, scale]) =>
        at(
          x,
          760,
          food.glass(
            r,
            'tall',
            [['#FBEFA0', 0.84]],
            [
              [-34, -120, 12],
              [40, -190, -18],
              [-28, -270, 30],
              [36, -330, 8],
            ]
              .map(([a, b, turn]) => at(a, b, food.iceCube(34, turn)))
              .join('') +
              at(-40, -190, food.citrusSlice(50)) +
              at(34, -92, food.citrusSlice(46)) +
              at(-16, -330, food.citrusSlice(48)) +
              food.straw(28, '#FFFFFF', '#E0402A') +
              at(-20, -410, food.sprig(-110, 100) + food.leaf(-30, 84)),
          ),
          scale,
        ),
      )
      .join('') +
    at(110, 805, food.prop('1f34b', 190, -10)) +
    at(805, 800, food.prop('1f34b', 220, 14)),

  'masala-chai': r =>
    counter('#8E4A3B', '#E9C08A', 640) +
    [
      [270, 0.95],
      [580, 1.12],
    ]
      .map(([x, scale]) =>
        at(
          x,
          765,
          food.glass(
            r,
            'tumbler',
            [
              ['#C5793C', 0.74],
              ['#E9B67F', 0.09],
            ],
            food.steam(),
          ),
          scale,
        ),
      )
      .join('') +
    at(150, 820, food.cinnamonStick(-16, 230)) +
    at(190, 850, food.cinnamonStick(-8, 210)) +
    at(800, 810, food.starAnise(62)) +
    at(720, 850, food.starAnise(42)) +
    at(850, 730, food.prop('1fada', 170, 10)),

  margarita: r =>
    counter('#3F8F8A', '#F6C36B', 640) +
    [
      [285, 0.98],
      [590, 1.14],
    ]
      .map(([x, scale]) =>
        at(
          x,
          760,
          food.glass(
            r,
            'tumbler',
            [['#D5E58A', 0.66]],
            [
              [-46, -95, 12],
              [44, -130, -18],
              [-34, -195, 30],
              [50, -225, 8],
            ]
              .map(([a, b, turn]) => at(a, b, food.iceCube(41, turn)))
              .join('') +
              at(0, -344, food.saltRim(r)) +
              at(104, -352, food.citrusSlice(64, ...food.LIME)),
          ),
          scale,
        ),
      )
      .join('') +
    at(110, 815, food.citrusWedge(92, -10, ...food.LIME)) +
    at(815, 820, food.citrusSlice(84, ...food.LIME)),
};
