import { type RouteProp, useRoute } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { useEffect, useState } from 'react';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { CatalogStackParams, MainTabParams } from '#/core/navigation/routes';

import { CatalogScreen } from './CatalogScreen';
import { TrainingsListScreen } from './TrainingsListScreen';

const Stack = createStackNavigator<CatalogStackParams>();

const SCREEN_OPTIONS = { headerShown: false, cardStyle: { flex: 1 } };

/** Hands each `initialFilter` that the tab is opened with to the catalog home. */
export function CatalogStack() {
  const { params } = useRoute<RouteProp<MainTabParams, 'CatalogStack'>>();
  const initialFilter = params && 'initialFilter' in params ? params.initialFilter : undefined;
  const [initialParams] = useState(initialFilter && { initialFilter });

  useEffect(() => {
    if (initialFilter && initialFilter !== initialParams?.initialFilter)
      NavigationService.navigate('Catalog', { initialFilter });
  }, [initialFilter, initialParams]);

  return (
    <Stack.Navigator screenOptions={SCREEN_OPTIONS}>
      <Stack.Screen name="Catalog" component={CatalogScreen} initialParams={initialParams} />
      <Stack.Screen name="TrainingsList" component={TrainingsListScreen} />
    </Stack.Navigator>
  );
}
