import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { CachedImage } from '../../platform/controls/CachedImage';
import type { CachedImageProps } from '../../platform/controls/CachedImage.types';

type Props = Omit<CachedImageProps, 'onProgress' | 'onLoadEnd'> & {
  /** A smaller picture, which is shown until this one has loaded. */
  loadingSource?: CachedImageProps['source'] & Pick<CachedImageProps, 'priority'>;
  /** How many milliseconds the smaller picture stays after that. */
  timeout?: number;
};

/** Renders once: another picture needs another `key`. */
export const FastImageWithLoading = memo(
  function FastImageWithLoading({ loadingSource, timeout, style, ...picture }: Props) {
    const [loading, setLoading] = useState(false);
    const removal = useRef<ReturnType<typeof setTimeout>>(undefined);
    useEffect(() => () => clearTimeout(removal.current), []);

    const finish = () => {
      if (timeout) removal.current = setTimeout(() => setLoading(false), timeout);
      else setLoading(false);
    };
    const hasPlaceholder = loading && !!loadingSource;
    return (
      <>
        <CachedImage
          {...picture}
          onLoadEnd={finish}
          onProgress={() => setLoading(true)}
          style={hasPlaceholder ? [style, styles.behind] : style}
        />
        {hasPlaceholder && (
          <CachedImage
            {...picture}
            priority={loadingSource.priority}
            source={loadingSource}
            style={style}
          />
        )}
      </>
    );
  },
  () => true,
);

const styles = StyleSheet.create({ behind: { position: 'absolute' } });
