import { memo } from 'react';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { createTalk } from '../../actions';
import { getCreateTalkFlagKey } from '../../constants';
import type { PersonRow } from '../../selectors/views';
import { columnStyle } from '../layout';
import { MemberRow } from './MemberRow';
import { UserStatusDot } from './UserStatusDot';

export const UserRow = memo(function UserRow({ user }: { user: PersonRow }) {
  const dispatch = useAppDispatch();
  const isLoading = useFlag(getCreateTalkFlagKey(user.userId));
  return (
    <Touchable
      disabled={isLoading}
      hitSlop={0}
      onPress={() => dispatch(createTalk(user.userId))}
      style={columnStyle}
    >
      <MemberRow
        person={user}
        avatarWidth={metrics.GRIDx7}
        status={<UserStatusDot userId={user.userId} size={metrics.GRIDx2} offlineIconWeight={2} />}
      >
        {isLoading ? (
          <ThemedSpinner />
        ) : (
          <Icon
            name="angle-right-light"
            size={metrics.GRIDx4}
            color={colors.ravenGrey}
            style={isRTLMode() && commonStyles.mirrored}
          />
        )}
      </MemberRow>
    </Touchable>
  );
});
