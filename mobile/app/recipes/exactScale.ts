// Both sides scale alike, so that the list gets what the screen has shown.
export { exactScale } from '../../../backend/recipes/exactScale';
