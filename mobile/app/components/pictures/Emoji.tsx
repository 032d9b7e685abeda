import { Image, Text } from 'react-native';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';

/** Drawings for systems that have no emojis or different ones. */
const DRAWINGS = {
  '💡': require('../../../assets/icons/emoji/bulb.png'),
  '🤠': require('../../../assets/icons/emoji/face_with_cowboy_hat.png'),
  '📗': require('../../../assets/icons/emoji/green_book.png'),
  '💚': require('../../../assets/icons/emoji/green_heart.png'),
  '🏡': require('../../../assets/icons/emoji/house_with_garden.png'),
  '❓': require('../../../assets/icons/emoji/question.png'),
  '🧾': require('../../../assets/icons/emoji/receipt.png'),
  '🥘': require('../../../assets/icons/emoji/shallow_pan_of_food.png'),
  '🛒': require('../../../assets/icons/emoji/shopping_trolley.png'),
  '🤖': require('../../../assets/icons/emoji/robot.png'),
  '🔪': require('../../../assets/icons/emoji/knife.png'),
  '⚠️': require('../../../assets/icons/emoji/warning.png'),
  '⌛️': require('../../../assets/icons/emoji/hourglass.png'),
  '👀': require('../../../assets/icons/emoji/eyes.png'),
  '✏️': require('../../../assets/icons/emoji/pencil.png'),
  '🙌': require('../../../assets/icons/emoji/raised_hands.png'),
  '🤝': require('../../../assets/icons/emoji/handshake.png'),
  '🥑': require('../../../assets/icons/emoji/avocado.png'),
  '💰': require('../../../assets/icons/emoji/money_bag.png'),
  '🎉': require('../../../assets/icons/emoji/party_popper.png'),
};

export type EmojiCharacter = keyof typeof DRAWINGS;

type Props = { character: EmojiCharacter; size?: number };

/** A small picture beside a text with the same meaning, so screen readers skip it. */
export function Emoji({ character, size = 22 }: Props) {
  if (PLATFORM_STYLES.drawsEmojis) {
    return (
      <Image
        accessible={false}
        source={DRAWINGS[character]}
        style={{ height: size, width: size }}
      />
    );
  }
  return (
    <Text aria-hidden style={{ fontSize: size * 0.8, lineHeight: size }}>
      {character}
    </Text>
  );
}

/** Splits a text such as "🎉  Your recipe is ready" into its emoji and the rest. */
export function splitEmoji(text: string): [EmojiCharacter | undefined, string] {
  const [first = ''] = text.split(' ', 1);
  return first in DRAWINGS
    ? [first as EmojiCharacter, text.slice(first.length).trimStart()]
    : [undefined, text];
}
