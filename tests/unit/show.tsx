import { configureStore } from '@reduxjs/toolkit';
import { render } from '@testing-library/react-native';
import type { PropsWithChildren, ReactElement } from 'react';
import { Provider } from 'react-redux';

import { customizationReducer } from '#/kit/theme/customization';

const store = configureStore({ reducer: { customization: customizationReducer } });
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

/** Renders a kit component with the default theme. */
export const show = (element: ReactElement) => render(element, { wrapper });
