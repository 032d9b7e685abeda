export { facebookTestLogin as facebookLogin } from './facebookTestLogin';
