import { createContext, use } from 'react';

import { Touchable, type TouchableProps } from '#/kit/buttons/Touchable';

/** Opens the actions of the surrounding message. Only a talk's rows provide it. */
export const SelectMessageContext = createContext<(() => void) | undefined>(undefined);

/** A button inside a message. It takes the touch from the message's row, so it passes the long press on. */
export const MessageTouchable = (props: TouchableProps) => (
  <Touchable {...props} onLongPress={use(SelectMessageContext)} />
);
