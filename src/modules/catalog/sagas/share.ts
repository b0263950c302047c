import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { escapeTypedText, formatForRichTextEditor } from '#/kit/text/plainText';

import * as actions from '../actions';
import { FLAGS } from '../constants';
import { formatUsersAvailableToShareTraining, type ShareUserResponse } from '../formatters/users';

function* fetchUsers(trainingId: number, search: string): Saga {
  const users = yield* api.get<ServerList<ShareUserResponse>>('/users/getPossibleUsersToShareTraining', {
    idtraining: trainingId,
    q: search,
  });
  yield* put(
    actions.storeUsersAvailableToShareTraining(
      trainingId,
      search,
      formatUsersAvailableToShareTraining(users),
    ),
  );
}

export function* searchUsersAvailableToShareTraining({
  payload: { trainingId, search },
}: ReturnType<typeof actions.searchUsersAvailableToShareTraining>): Saga {
  if (trainingId && search.trim())
    yield* withFailureToast('Failed to search users', fetchUsers(trainingId, search));
}

export function* shareTrainingByEmail({ payload }: ReturnType<typeof actions.shareTrainingByEmail>): Saga {
  const { trainingId, subject, message, userIds, onSuccess } = payload;
  if (!subject || !message || userIds.length === 0 || !(yield* select(isConnectedSelector))) return;
  const isFormOnTop = rememberRoute();
  const request = api.post(`/communities/shareTrainingEmail/${trainingId}`, {
    subject,
    message: formatForRichTextEditor(escapeTypedText(message)),
    targets: userIds.join(','),
  });
  if (!(yield* withFlag(FLAGS.sharing, withFailureToast('Failed to share a training', request)))) return;
  ToastService.showSuccess(i18n.t('emails_sent'));
  if (isFormOnTop()) onSuccess?.();
}
