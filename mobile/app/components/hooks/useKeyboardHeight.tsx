import { useEffect, useState } from 'react';
import { keyboard } from '../../platform/keysAndFocus/keyboard';

export function useKeyboardHeight(isFollowed = true) {
  const [height, setHeight] = useState(0);
  useEffect(() => (isFollowed ? keyboard.onHeightChange(setHeight) : undefined), [isFollowed]);
  return height;
}
