/*
 * Shows a single message as a card, looked up by the route's message id. When the view has neither
 * a display name nor a date, a notice takes the card's place. A training shared in the message
 * makes the whole card pressable, as long as it has both an id and a title.
 */
import { Pressable } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { EmptyContent } from '#/kit/feedback/EmptyContent';

import { MessageCard } from '../components/message/MessageCard';
import { MessagePage } from '../components/message/MessagePage';
import { openSharedTraining } from '../components/message/TrainingShareMessage';
import { useMessageView } from '../components/message/useMessageView';

export function AnsweredMessageScreen({ route }: ScreenProps<'AnsweredMessage'>) {
  const { messageId, talkId } = route.params;
  // A missing view ends in the notice too, because both optional reads then give undefined. That
  // is why the code below can use `view` without a check.
  const view = useMessageView(messageId);
  // Its author may delete the message while it is shown.
  if (!view?.displayname && !view?.date)
    return <EmptyContent iconName="forum" text={i18n.t('answer_deleted')} />;

  const { training } = view;
  const card = <MessageCard view={view} talkId={talkId} />;
  return (
    <MessagePage>
      {training?.id && training.title ? (
        // The share inside the card is the button for keyboards and screen readers.
        <Pressable accessible={false} tabIndex={-1} onPress={() => openSharedTraining(training)}>
          {card}
        </Pressable>
      ) : (
        card
      )}
    </MessagePage>
  );
}
