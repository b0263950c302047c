import type { ScreenProps } from '#/core/navigation/routeConfig';
import { Loader } from '#/kit/feedback/Loader';

import { InAppPage, PageFailure } from '../components/InAppPage';

export function NewsScreen({ route: { params } }: ScreenProps<'News'>) {
  return (
    <InAppPage
      url={params?.url}
      title={params?.title}
      renderLoading={() => <Loader cover />}
      renderError={() => <PageFailure />}
    />
  );
}
