import { useAppSelector } from '#/core/store/hooks';
import { isDownloadShowingSelector, type StepBodyProps } from '#/modules/learning';

import { ScormOfflinePlayer } from './ScormOfflinePlayer';
import { ScormOnlinePlayer } from './ScormOnlinePlayer';

export function ScormStepBody(props: StepBodyProps) {
  const isDownload = useAppSelector(isDownloadShowingSelector);
  return isDownload ? <ScormOfflinePlayer {...props} /> : <ScormOnlinePlayer {...props} />;
}
