import type { ImageSourcePropType } from 'react-native';

/** Keeps the keys as a type, so a wrong name fails to compile. */
const defineImages = <Name extends string>(images: Record<Name, ImageSourcePropType>) => images;

export const illustrations = defineImages({
  bexa: require('./illu/bexa.png'),
  'camera-access-denied': require('./illu/camera-access-denied.png'),
  certificate: require('./illu/certificate.png'),
  'empty-search': require('./illu/empty-search.png'),
  'face-to-face-session': require('./illu/face-to-face-session.png'),
  flag: require('./illu/flag.png'),
  'legal-documents': require('./illu/legal-documents.png'),
  'module-instructor': require('./illu/module-instructor.png'),
  'module-online': require('./illu/module-online.png'),
  'module-physical': require('./illu/module-physical.png'),
  'module-remote': require('./illu/module-remote.png'),
  objectives: require('./illu/objectives.png'),
  pdf: require('./illu/pdf.png'),
  results: require('./illu/results.png'),
  school: require('./illu/school.png'),
  'step-document': require('./illu/step-document.png'),
  'step-exam': require('./illu/step-exam.png'),
  'step-fileupload': require('./illu/step-fileupload.png'),
  'step-iframe': require('./illu/step-iframe.png'),
  'step-presential': require('./illu/step-presential.png'),
  'step-questionsmix': require('./illu/step-questionsmix.png'),
  'step-quiz': require('./illu/step-quiz.png'),
  'step-scorm': require('./illu/step-scorm.png'),
  'step-screencast': require('./illu/step-screencast.png'),
  'step-survey': require('./illu/step-survey.png'),
  'step-text': require('./illu/step-text.png'),
  'step-video': require('./illu/step-video.png'),
  'step-webcast': require('./illu/step-webcast.png'),
  swipe: require('./illu/swipe.png'),
  thumbsdown: require('./illu/thumbsdown.png'),
  thumbsup: require('./illu/thumbsup.png'),
  'thumbsup-green': require('./illu/thumbsup-green.png'),
  timer: require('./illu/timer.png'),
  trophy: require('./illu/trophy.png'),
  'virtual-session': require('./illu/virtual-session.png'),
  warning: require('./illu/warning.png'),
});

export type IllustrationName = keyof typeof illustrations;

export const brandImages = defineImages({
  logo: require('./logo.png'),
  'training-banner-mobile': require('./training-banner-mobile.png'),
  'training-banner-tablet': require('./training-banner-tablet.png'),
});
