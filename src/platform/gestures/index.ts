import { GestureHandlerRootView, TouchableOpacity } from 'react-native-gesture-handler';

export const GestureRoot = GestureHandlerRootView;

export const GestureTouchable: typeof TouchableOpacity | undefined = TouchableOpacity;
