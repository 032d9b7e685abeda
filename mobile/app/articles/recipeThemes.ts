/** A theme groups the attributes of articles. */
export type RecipeTheme = {
  /**
   * The card's title. With `skipThemePage` it is also the name of the attribute whose articles open
   * directly.
   */
  name: string;
  theme: string;
  skipThemePage?: true;
  imageSrc: number;
};

const picture = {
  best: require('../../assets/images/recipes/browse/top-rated.jpeg'),
  diets: require('../../assets/images/recipes/browse/diets.jpeg'),
  cuisines: require('../../assets/images/recipes/browse/cuisines.jpeg'),
  courses: require('../../assets/images/recipes/browse/courses.jpeg'),
  easy: require('../../assets/images/recipes/browse/easy.jpeg'),
  dishes: require('../../assets/images/recipes/browse/dishes.jpeg'),
  equipment: require('../../assets/images/recipes/browse/equipment.jpeg'),
};

export const RECIPE_THEMES: readonly RecipeTheme[] = [
  { name: 'Best', theme: 'QUALIFIER', skipThemePage: true, imageSrc: picture.best },
  { name: 'Diets', theme: 'DIET', imageSrc: picture.diets },
  { name: 'Cuisines', theme: 'CUISINE', imageSrc: picture.cuisines },
  { name: 'Courses', theme: 'COURSE', imageSrc: picture.courses },
  { name: 'Easy', theme: 'QUALIFIER', skipThemePage: true, imageSrc: picture.easy },
  { name: 'Dishes', theme: 'DISH', skipThemePage: true, imageSrc: picture.dishes },
  { name: 'Equipment', theme: 'EQUIPMENT', imageSrc: picture.equipment },
];
