import { useCallback, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import type { PendingAttachment } from '../../types';

/** The draft of the next message, apart from its text. */
export function useDraft() {
  const input = useRef<TextInput>(null);
  const [attachments, setAttachments] = useState<PendingAttachment[]>([]);
  const [pickCount, setPickCount] = useState(0);
  // An object, because `clear` has to distinguish two replies to the same message.
  const [reply, setReply] = useState<{ messageId: number } | null>(null);

  return {
    input,
    attachments,
    replyTargetId: reply?.messageId ?? null,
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
      setReply({ messageId });
      input.current?.focus();
    }, []),
    cancelReply: () => setReply(null),
    /** Removes what this render shows. A post calls the function of the render it was sent from, so later work stays. */
    clear: () => {
      setReply(current => (current === reply ? null : current));
      setAttachments(all => all.filter(file => !attachments.includes(file)));
    },
  };
}

export type Draft = ReturnType<typeof useDraft>;
