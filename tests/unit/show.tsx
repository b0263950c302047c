import { configureStore } from '@reduxjs/toolkit';
import { render } from '@testing-library/react-native';
import type { PropsWithChildren, ReactElement } from 'react';
import { Provider } from 'react-redux';

import { mediaReducer } from '#/core/media/mediaReducer';
import { connectionReducer } from '#/core/store/connection';
import { customizationReducer } from '#/kit/theme/customization';

export const store = configureStore({
  reducer: { connection: connectionReducer, customization: customizationReducer, media: mediaReducer },
});
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

/** Renders a kit component with the default theme. */
export const show = (element: ReactElement) => render(element, { wrapper });
