import { i18n } from '#/core/i18n/i18n';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { List, type ListProps } from '#/kit/lists/List';
import { metrics } from '#/kit/theme/metrics';
import type { Id } from '#/modules/learning';

interface SessionListProps<Item> extends ListProps<Item> {
  isError: boolean;
}

/** The error replaces the rows inside the list, so that pulling to refresh retries. */
export function SessionList<Item extends { sessionId: Id }>({
  isError,
  data,
  ...props
}: SessionListProps<Item>) {
  return (
    <List
      data={isError ? [] : data}
      keyExtractor={({ sessionId }) => String(sessionId)}
      ListEmptyComponent={
        <EmptyContent
          iconName={isError ? 'frown-o' : 'calendar'}
          text={i18n.t(isError ? 'something_went_wrong' : 'no_sessions')}
        />
      }
      paddingHorizontal={metrics.PAGE_PADDING}
      paddingVertical={metrics.PAGE_PADDING}
      {...props}
    />
  );
}
