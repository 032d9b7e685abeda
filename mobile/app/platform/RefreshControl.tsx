import { useState } from 'react';
import { RefreshControl as PhoneRefreshControl } from 'react-native';
import type { RefreshControlProps, RefreshControlType } from './RefreshControl.types';

const GREEN = '#11CD86';

/** The phone's own sign goes at once unless it is told to stay. */
function PatientRefreshControl({ onRefresh, refreshing, ...control }: RefreshControlProps) {
  const [isReading, setIsReading] = useState(false);
  const read = async () => {
    setIsReading(true);
    // The list itself shows what went wrong.
    await Promise.allSettled([onRefresh()]);
    setIsReading(false);
  };
  return (
    <PhoneRefreshControl
      {...control}
      colors={[GREEN]}
      onRefresh={read}
      refreshing={isReading || refreshing}
      tintColor={GREEN}
    />
  );
}

export const RefreshControl: RefreshControlType = PatientRefreshControl;
