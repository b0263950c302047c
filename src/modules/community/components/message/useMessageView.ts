import { useState } from 'react';

import { useAppSelector } from '#/core/store/hooks';

import { messageGenerator } from '../../selectors/views';

export function useMessageView(messageId?: number | null) {
  const [selector] = useState(messageGenerator);
  return useAppSelector(state => selector(state, messageId));
}
