import { useEffect } from 'react';
import { View } from 'react-native';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { isAppResetting } from '#/core/navigation/checkGate';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { Header } from '#/kit/headers/Header';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { commonStyles } from '#/kit/theme/commonStyles';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useBottomInset } from '#/kit/theme/useBottomInset';

import { saveSignature } from '../actions';
import { AttendanceCard } from '../components/AttendanceCard';
import { getSignaturesFlagKey } from '../constants';

export function SignAttendanceSheetScreen({ route, navigation }: ScreenProps<'SignAttendanceSheet'>) {
  const { pendingSignature, parentScreen } = route.params;
  const { salt, sessionId, sessionSubscriptionId, period, sessionDate, sessionPeriod } = pendingSignature;
  const dispatch = useAppDispatch();
  const bottomInset = useBottomInset();
  const isSaving = useFlag(getSignaturesFlagKey('SAVE_LOADING', sessionId));
  const isLandscape = metrics.isLandscape(useScreenOrientation());

  // Blocks Android's back button and the browser's. The saga leaves the sheet by replacing it;
  // a push notification or another sign-in resets the stack.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', event => {
        if (event.data.action.type !== 'REPLACE' && !isAppResetting()) event.preventDefault();
      }),
    [navigation],
  );

  const day = DateUtils.formatDate(sessionDate, i18n.t('date_day_format'));
  const margins = {
    flex: 1,
    marginTop: metrics.GRIDx3,
    marginBottom: metrics.GRIDx3 + bottomInset,
    marginHorizontal: metrics.GRIDx3 + (isLandscape ? getHorizontalSpace() : 0),
  };

  return (
    <View style={commonStyles.greyScreen}>
      <Header title={i18n.t('sign_attendance_sheet').toUpperCase()} />
      <View style={margins}>
        {/* A drawing would not fit the rotated box, so rotating starts a new one. */}
        <AttendanceCard
          key={String(isLandscape)}
          title={parentScreen.routeParams.title}
          date={sessionPeriod ? `${day} (${sessionPeriod})` : day}
          isLandscape={isLandscape}
          isSaving={isSaving}
          onValidate={signature =>
            dispatch(saveSignature(signature, salt, sessionId, sessionSubscriptionId, period, parentScreen))
          }
        />
      </View>
      <OverlayLoader show={isSaving} />
    </View>
  );
}
