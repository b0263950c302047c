import { useCallback, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import type { PendingAttachment } from '../../types';

/** The draft of the next message, apart from its text. */
export function useDraft() {
  const input = useRef<TextInput>(null);
  const [attachments, setAttachments] = useState<PendingAttachment[]>([]);
  const [pickCount, setPickCount] = useState(0);
  const [replyTargetId, setReplyTargetId] = useState<number | null>(null);

  return {
    input,
    attachments,
    replyTargetId,
    /** Photos that are only in iCloud arrive long after they were chosen. */
    isPicking: pickCount > 0,
    attach: useCallback(async (pick: Promise<PendingAttachment | undefined>) => {
      setPickCount(count => count + 1);
      const picked = await pick;
      setPickCount(count => count - 1);
      if (picked) setAttachments(all => [picked, ...all]);
    }, []),
    removeAttachment: useCallback(
      (index: number) => setAttachments(all => all.filter((_, at) => at !== index)),
      [],
    ),
    replyTo: useCallback((messageId: number) => {
      setReplyTargetId(messageId);
      input.current?.focus();
    }, []),
    cancelReply: () => setReplyTargetId(null),
    clear: () => {
      setReplyTargetId(null);
      setAttachments([]);
    },
  };
}

export type Draft = ReturnType<typeof useDraft>;
