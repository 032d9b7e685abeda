import { StyleSheet } from 'react-native';
import { AppColors } from '../../core/theme/colors';

const { black, gray900, gray700, gray500 } = AppColors.coreAppColors;

/** The text styles of the newer screens. Each weight is a face of its own. */
const Typography = {
  titles: StyleSheet.create({
    boldPageTitle: { color: black(), fontFamily: 'Lato-Black', fontSize: 26, lineHeight: 28 },
    pageTitle: { color: gray900(), fontFamily: 'Lato-Bold', fontSize: 24, lineHeight: 32 },
  }),
  bodyTexts: StyleSheet.create({
    textXl: { color: gray900(), fontFamily: 'Lato-Bold', fontSize: 20, lineHeight: 30 },
    textLg: { color: gray900(), fontFamily: 'Lato-Bold', fontSize: 18, lineHeight: 28 },
    textMd: { color: gray700(), fontFamily: 'Lato-Medium', fontSize: 16, lineHeight: 24 },
    textSemiBold: { color: gray700(), fontFamily: 'Lato-Semibold', fontSize: 14, lineHeight: 20 },
    textSm: { color: gray900(), fontFamily: 'Lato', fontSize: 14, lineHeight: 20 },
    textXs: { color: gray500(), fontFamily: 'Lato-Medium', fontSize: 12, lineHeight: 18 },
    textXsItalic: { color: gray500(), fontFamily: 'Lato-Italic', fontSize: 12, lineHeight: 18 },
    textXsBold: { fontFamily: 'Lato-Bold', fontSize: 12, lineHeight: 18 },
  }),
};

export default Typography;
