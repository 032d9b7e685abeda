import { Image, Text } from 'react-native';
import { PLATFORM_LOOK } from '../../platform/look';

const DRAWINGS = {
  bulb: require('../../../assets/icons/emoji/bulb.png'),
  face_with_cowboy_hat: require('../../../assets/icons/emoji/face_with_cowboy_hat.png'),
  green_book: require('../../../assets/icons/emoji/green_book.png'),
  green_heart: require('../../../assets/icons/emoji/green_heart.png'),
  house_with_garden: require('../../../assets/icons/emoji/house_with_garden.png'),
  question: require('../../../assets/icons/emoji/question.png'),
  raised_hands: require('../../../assets/icons/emoji/raised_hands.png'),
  receipt: require('../../../assets/icons/emoji/receipt.png'),
  shallow_pan_of_food: require('../../../assets/icons/emoji/shallow_pan_of_food.png'),
  shopping_trolley: require('../../../assets/icons/emoji/shopping_trolley.png'),
};

export type EmojiName = keyof typeof DRAWINGS;

type Props = {
  character?: string;
  /** The same emoji's drawing, for phones and browsers whose own ones differ or are missing. */
  name?: EmojiName;
  size?: number;
};

/** A small picture beside a text that says the same; screen readers skip it. */
export function Emoji({ character, name, size = 22 }: Props) {
  if (name && PLATFORM_LOOK.drawsEmojis) {
    return (
      <Image accessible={false} source={DRAWINGS[name]} style={{ height: size, width: size }} />
    );
  }
  return (
    <Text aria-hidden style={{ fontSize: size * 0.8, lineHeight: size }}>
      {character}
    </Text>
  );
}
