import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { ListFrame } from '#/kit/lists/ListFrame';
import { ScrollView } from '#/kit/lists/ScrollView';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { metrics } from '#/kit/theme/metrics';

import { fetchTraining, refetchTraining, refreshCatalogDetail } from '../actions';
import { PrerequisitesDialog } from '../components/registration/PrerequisitesDialog';
import { RegistrationButton } from '../components/registration/RegistrationButton';
import { RegistrationDialog } from '../components/registration/RegistrationDialog';
import { CatalogDescriptionSection } from '../components/training/CatalogDescriptionSection';
import { CatalogDetailsSection, DevelopedSkills } from '../components/training/CatalogDetailsSection';
import { CatalogTrainingHeading } from '../components/training/CatalogTrainingHeading';
import { CatalogTrainingTabs } from '../components/training/CatalogTrainingTabs';
import { usePageLayout } from '../components/usePageLayout';
import { getTrainingFlagKey } from '../constants';
import { UserReviewSection } from '../reviews/components/UserReviewSection';

function TrainingPage({ trainingId, title }: { trainingId: number; title?: string }) {
  const dispatch = useAppDispatch();
  const { paddingHorizontal } = usePageLayout();
  const isLoading = useFlag(getTrainingFlagKey('TRAINING_LOADING', trainingId));
  const isError = useFlag(getTrainingFlagKey('TRAINING_ERROR', trainingId));
  const isRefreshing = useFlag(getTrainingFlagKey('CATALOG_TRAINING_REFRESH', trainingId));
  const isLoadingProgram = useFlag(getTrainingFlagKey('CATALOG_TRAINING_PROGRAM_LOADING', trainingId));
  const [showPrerequisitesDialog, setShowPrerequisitesDialog] = useState(false);
  const [showRegistrationDialog, setShowRegistrationDialog] = useState(false);

  useLayoutEffect(() => {
    dispatch(fetchTraining(trainingId));
  }, [dispatch, trainingId]);
  // The learner may have completed a prerequisite, or this training.
  useRefreshOnReturn(() => dispatch(refetchTraining(trainingId)));

  return (
    <View style={styles.screen}>
      <ListFrame
        isLoading={isLoading}
        isError={isError}
        errorIcon="tome"
        onRetry={() => dispatch(fetchTraining(trainingId))}
      >
        <ScrollView refreshing={isRefreshing} onRefresh={() => dispatch(refreshCatalogDetail(trainingId))}>
          <CatalogTrainingHeading trainingId={trainingId} />
          <View style={[styles.sections, { paddingHorizontal }]}>
            <RegistrationButton
              trainingId={trainingId}
              title={title}
              setShowPrerequisitesDialog={setShowPrerequisitesDialog}
              setShowRegistrationDialog={setShowRegistrationDialog}
            />
            <UserReviewSection trainingId={trainingId} />
            <CatalogDescriptionSection trainingId={trainingId} />
            <DevelopedSkills trainingId={trainingId} />
            <CatalogDetailsSection trainingId={trainingId} />
          </View>
          <CatalogTrainingTabs trainingId={trainingId} />
        </ScrollView>
      </ListFrame>
      <PrerequisitesDialog
        trainingId={trainingId}
        show={showPrerequisitesDialog}
        setShow={setShowPrerequisitesDialog}
      />
      <RegistrationDialog
        trainingId={trainingId}
        show={showRegistrationDialog}
        setShow={setShowRegistrationDialog}
      />
      <OverlayLoader show={isLoadingProgram} />
    </View>
  );
}

/** The key resets the page when the open route is navigated to with another training. */
export function CatalogTrainingScreen({ route: { params } }: ScreenProps<'CatalogTraining'>) {
  return <TrainingPage key={params.trainingId} {...params} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  sections: { gap: metrics.GRIDx5, paddingTop: metrics.GRIDx4, paddingBottom: metrics.GRIDx3 },
});
