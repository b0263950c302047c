import { type RouteProp, useRoute } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { useEffect, useState } from 'react';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { CatalogStackParams, MainTabParams } from '#/core/navigation/routes';
import { tabStackOptions } from '#/kit/headers/screenOptions';

import { CatalogScreen } from './CatalogScreen';
import { TrainingsListScreen } from './TrainingsListScreen';

const Stack = createStackNavigator<CatalogStackParams>();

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
    <Stack.Navigator screenOptions={tabStackOptions}>
      <Stack.Screen name="Catalog" component={CatalogScreen} initialParams={initialParams} />
      <Stack.Screen name="TrainingsList" component={TrainingsListScreen} />
    </Stack.Navigator>
  );
}
