import { type CSSProperties, type KeyboardEvent, useLayoutEffect, useRef } from 'react';
import { growing } from '../patchedPackages/textSizes';
import { textScale } from '../screen/textScale';
import {
  WHEEL_FONT_SIZE,
  WHEEL_ROW_HEIGHT,
  WHEEL_VISIBLE_ROWS,
  type WheelComponent,
} from './Wheel.types';

/** Large letters need higher rows, and a width that suits the longest word. */
const ROW_HEIGHT = Math.round(WHEEL_ROW_HEIGHT + 12 * Math.max(0, textScale - 1));
const COMES_TO_REST_MS = 120;
const ROWS_ABOVE = (WHEEL_VISIBLE_ROWS - 1) / 2;
const FADE = 'linear-gradient(transparent, black 40%, black 60%, transparent)';

const styles = {
  frame: { flex: textScale > 1 ? '1 1 auto' : 1, minWidth: 0, position: 'relative' },
  middle: {
    position: 'absolute',
    top: ROWS_ABOVE * ROW_HEIGHT,
    left: 4,
    right: 4,
    height: ROW_HEIGHT,
    borderRadius: 8,
    background: '#F2F4F7',
  },
  wheel: {
    position: 'relative',
    height: WHEEL_VISIBLE_ROWS * ROW_HEIGHT,
    overflowY: 'auto',
    scrollSnapType: 'y mandatory',
    scrollbarWidth: 'none',
    overscrollBehavior: 'contain',
    maskImage: FADE,
    WebkitMaskImage: FADE,
  },
  margin: { height: ROWS_ABOVE * ROW_HEIGHT },
  row: {
    height: ROW_HEIGHT,
    lineHeight: `${ROW_HEIGHT}px`,
    textAlign: 'center',
    whiteSpace: 'nowrap',
    scrollSnapAlign: 'center',
    cursor: 'pointer',
    userSelect: 'none',
    fontFamily: 'Lato, sans-serif',
  },
} satisfies Record<string, CSSProperties>;

// Built separately for browsers, because the phone's wheel needs scroll events that they don't
// send.
export const Wheel: WheelComponent = ({ name, rows, value, onChange, fontSize }) => {
  const wheel = useRef<HTMLDivElement>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isPlaced = useRef(false);
  const position = rows.findIndex(row => row.value === value);

  useLayoutEffect(() => {
    wheel.current?.scrollTo({
      top: position * ROW_HEIGHT,
      behavior: isPlaced.current ? 'smooth' : 'instant',
    });
    isPlaced.current = true;
  }, [position]);

  const choose = (index: number) => {
    const row = rows[Math.max(0, Math.min(index, rows.length - 1))];
    if (row && row.value !== value) onChange(row.value);
  };

  const scrolled = () => {
    clearTimeout(rest.current);
    rest.current = setTimeout(() => {
      if (wheel.current) choose(Math.round(wheel.current.scrollTop / ROW_HEIGHT));
    }, COMES_TO_REST_MS);
  };

  const keyPressed = (event: KeyboardEvent) => {
    const target = {
      ArrowUp: position - 1,
      ArrowDown: position + 1,
      PageUp: position - WHEEL_VISIBLE_ROWS,
      PageDown: position + WHEEL_VISIBLE_ROWS,
      Home: 0,
      End: rows.length - 1,
    }[event.key];
    if (target === undefined) return;
    event.preventDefault();
    choose(target);
  };

  return (
    <div
      aria-label={name}
      aria-valuemax={rows.length - 1}
      aria-valuemin={0}
      aria-valuenow={position}
      aria-valuetext={rows[position]?.label}
      onKeyDown={keyPressed}
      role="spinbutton"
      style={styles.frame}
      tabIndex={0}
    >
      <div style={styles.middle} />
      {/* The frame above has the focus, because the fading edges of the wheel would
          hide its outline. */}
      <div aria-hidden onScroll={scrolled} ref={wheel} style={styles.wheel} tabIndex={-1}>
        <div style={styles.margin} />
        {rows.map((row, index) => (
          // biome-ignore lint/a11y: the wheel handles the keyboard itself
          <div
            key={row.value}
            onClick={() => choose(index)}
            style={{
              ...styles.row,
              color: index === position ? '#333' : '#98A2B3',
              fontSize: growing('fontSize', fontSize ?? WHEEL_FONT_SIZE),
            }}
          >
            {row.label}
          </div>
        ))}
        <div style={styles.margin} />
      </div>
    </div>
  );
};
