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

const PUBLISHING_IOS_ACTIVITIES = [
  'com.apple.UIKit.activity.PostToFacebook',
  'com.apple.UIKit.activity.PostToTwitter',
];

export const shareText: ShareText = async (text, { isPrivate } = {}) => {
  const excludedActivityTypes = isPrivate
    ? [...EXCLUDED_IOS_ACTIVITIES, ...PUBLISHING_IOS_ACTIVITIES]
    : EXCLUDED_IOS_ACTIVITIES;
  await Share.share({ message: text }, { excludedActivityTypes });
  return 'share sheet';
};
