import { Image } from 'react-native';
import logo from '../../../assets/images/logo.png';

export const Logo = () => (
  <Image accessible={false} source={logo} style={{ height: 57, width: 60 }} />
);
