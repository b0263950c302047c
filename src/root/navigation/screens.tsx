import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';

import type { RootParams } from '#/core/navigation/routes';
import { MainTabs } from '#/core/root/MainTabs';
import { PlaceholderScreen } from '#/core/root/PlaceholderScreen';
import { FullScreenVideo } from '#/kit/web/FullScreenVideo';
import { ForgottenCompanyScreen } from '#/modules/signin/screens/ForgottenCompanyScreen';
import { ForgottenPasswordScreen } from '#/modules/signin/screens/ForgottenPasswordScreen';
import { LoginScreen } from '#/modules/signin/screens/LoginScreen';
import { PasswordChangeScreen } from '#/modules/signin/screens/PasswordChangeScreen';
import { ReconnectionScreen } from '#/modules/signin/screens/ReconnectionScreen';
import { RedirectionScreen } from '#/modules/signin/screens/RedirectionScreen';
import { SSOScreen } from '#/modules/signin/screens/SSOScreen';
import { TermsOfUseScreen } from '#/modules/signin/screens/TermsOfUseScreen';
import { RegistrationScreen } from '#/modules/signup/screens/RegistrationScreen';
import { device } from '#/platform/device';

export const Stack = createStackNavigator<RootParams>();

const hidden: StackNavigationOptions = { headerShown: false };
const still: StackNavigationOptions = { animation: 'none' };

export const startUpScreens = (
  <Stack.Group>
    <Stack.Screen name="Reconnection" component={ReconnectionScreen} options={{ ...hidden, ...still }} />
  </Stack.Group>
);

export const signedInScreens = (
  <Stack.Group>
    <Stack.Screen name="Redirection" component={RedirectionScreen} options={{ ...hidden, ...still }} />
    <Stack.Screen name="Main" component={MainTabs} options={{ ...hidden, ...still }} />
    <Stack.Screen name="PasswordChange" component={PasswordChangeScreen} options={hidden} />
    <Stack.Screen name="TermsOfUse" component={TermsOfUseScreen} options={hidden} />
    <Stack.Screen name="Training" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="TrainingEnd" component={PlaceholderScreen} />
    <Stack.Screen name="Modules" component={PlaceholderScreen} />
    <Stack.Screen name="Step" component={PlaceholderScreen} options={still} />
    <Stack.Screen name="StepSprint" component={PlaceholderScreen} options={still} />
    <Stack.Screen name="Sprint" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="SprintResult" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="News" component={PlaceholderScreen} />
    <Stack.Screen name="Settings" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="Questions" component={PlaceholderScreen} options={{ ...hidden, ...still }} />
    <Stack.Screen name="Sessions" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="Terms" component={PlaceholderScreen} />
    <Stack.Screen name="Policy" component={PlaceholderScreen} />
    <Stack.Screen name="FullScreenVideo" component={FullScreenVideo} options={hidden} />
    <Stack.Screen name="VideoAttachment" component={PlaceholderScreen} />
    <Stack.Screen name="AudioAttachment" component={PlaceholderScreen} />
    <Stack.Screen name="DocumentAttachment" component={PlaceholderScreen} />
    <Stack.Screen name="ExamCamera" component={PlaceholderScreen} />
    <Stack.Screen name="ExamCameraPreview" component={PlaceholderScreen} />
    <Stack.Screen name="SessionDetail" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="UpcomingSessions" component={PlaceholderScreen} />
    <Stack.Screen name="EvaluationSummary" component={PlaceholderScreen} />
    <Stack.Screen name="EvaluationQuestions" component={PlaceholderScreen} />
    <Stack.Screen name="PendingEvaluations" component={PlaceholderScreen} />
    <Stack.Screen name="CommunitySearch" component={PlaceholderScreen} />
    <Stack.Screen name="EditMessage" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="MembersList" component={PlaceholderScreen} />
    <Stack.Screen name="Message" component={PlaceholderScreen} />
    <Stack.Screen name="Notifications" component={PlaceholderScreen} />
    <Stack.Screen name="CatalogTraining" component={PlaceholderScreen} />
    <Stack.Screen name="CatalogDescription" component={PlaceholderScreen} />
    <Stack.Screen name="CatalogShareTrainingByEmail" component={PlaceholderScreen} />
    <Stack.Screen name="CatalogShareTrainingOnCommunity" component={PlaceholderScreen} />
    <Stack.Screen name="CatalogShareTrainingOnCommunitySelectBoard" component={PlaceholderScreen} />
    <Stack.Screen name="Objectives" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="Reviews" component={PlaceholderScreen} />
    <Stack.Screen name="AddReview" component={PlaceholderScreen} />
    <Stack.Screen
      name="SignAttendanceSheet"
      component={PlaceholderScreen}
      options={{ ...hidden, gestureEnabled: false }}
    />
    <Stack.Screen name="LegalDocuments" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="Assessments" component={PlaceholderScreen} />
    <Stack.Screen name="Skills" component={PlaceholderScreen} />
    <Stack.Screen name="AnsweredMessage" component={PlaceholderScreen} />
    <Stack.Screen name="MyTrainings" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="MyTrainingPaths" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen name="TrainingPathDetail" component={PlaceholderScreen} options={hidden} />
    <Stack.Screen
      name="FullScreenImage"
      component={PlaceholderScreen}
      options={{ ...hidden, presentation: 'modal', gestureEnabled: true }}
    />
    <Stack.Screen name="Bot" component={PlaceholderScreen} />
    <Stack.Screen name="Certificate" component={PlaceholderScreen} />
    <Stack.Screen name="WebView" component={PlaceholderScreen} />
  </Stack.Group>
);

export const signedOutScreens = (
  <Stack.Group screenOptions={{ ...still, gestureEnabled: device.system === 'ios' }}>
    <Stack.Screen name="Login" component={LoginScreen} options={hidden} />
    <Stack.Screen name="Registration" component={RegistrationScreen} />
    <Stack.Screen name="ForgottenCompany" component={ForgottenCompanyScreen} />
    <Stack.Screen name="ForgottenPassword" component={ForgottenPasswordScreen} />
    <Stack.Screen name="SSOScreen" component={SSOScreen} />
  </Stack.Group>
);
