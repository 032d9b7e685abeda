import { Share } from 'react-native';
import type { ShareText } from './share.types';

const EXCLUDED_IOS_ACTIVITIES = [
  'com.apple.UIKit.activity.AssignToContact',
  'com.apple.UIKit.activity.SaveToCameraRoll',
  'com.apple.UIKit.activity.AddToReadingList',
  'com.apple.UIKit.activity.AirDrop',
  'com.apple.UIKit.activity.OpenInIBooks',
  'com.apple.UIKit.activity.MarkupAsPDF',
  'com.apple.reminders.RemindersEditorExtension',
  'com.apple.mobilenotes.SharingExtension',
];

export const shareText: ShareText = async text => {
  await Share.share({ message: text }, { excludedActivityTypes: EXCLUDED_IOS_ACTIVITIES });
  return 'share sheet';
};
