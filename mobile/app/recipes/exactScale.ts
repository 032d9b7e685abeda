// The application and the back end must scale in the same way, so that the shopping list contains
// the amounts that the screen has shown.
export { exactScale } from '../../../backend/recipes/exactScale';
