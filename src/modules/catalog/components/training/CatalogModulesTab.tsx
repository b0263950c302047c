import { Fragment } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { illustrations } from '#/images/images';
import { HTMLView } from '#/kit/html/HTMLView';
import { Separator } from '#/kit/images/Separator';
import { Collapsible } from '#/kit/lists/Collapsible';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import {
  type CatalogModuleRow,
  type ClassroomSessionRow,
  modulesGenerator,
  type StepCountRow,
} from '../../selectors/modules';
import { useTrainingData } from '../../selectors/useTrainingData';
import { GroupSessions } from '../GroupSessions';
import { MODULE_INDENT, ModuleHeading } from '../ModuleHeading';
import { SessionInfo } from '../SessionInfo';
import { usePageLayout } from '../usePageLayout';

const STEP_IMAGE_SIZE = device.isTablet ? 45 : 30;

function StepTypeCount({ name, imageSource, number }: StepCountRow) {
  return (
    <View style={styles.step}>
      <Image source={imageSource} style={styles.stepImage} />
      <ThemedText useDefaultLineHeight style={styles.stepName}>{`${name} (${number})`}</ThemedText>
    </View>
  );
}

function PhysicalModuleContent({ sessions }: { sessions: ClassroomSessionRow[] }) {
  return sessions.map((session, index) => (
    <Fragment key={session.id}>
      {index > 0 && <Separator color={colors.catskillWhite} height={1} />}
      <SessionInfo {...session} />
    </Fragment>
  ));
}

function CatalogModuleItem({ imageSource, title, subtitle, description, steps, sessions }: CatalogModuleRow) {
  const { contentWidth } = usePageLayout();
  return (
    <Collapsible
      collapsedIcon="arrow-up"
      heading={<ModuleHeading imageSource={imageSource} title={title} subtitle={subtitle} />}
    >
      <View style={styles.content}>
        {description ? <HTMLView html={description} mediaMaxWidth={contentWidth - MODULE_INDENT} /> : null}
        {steps?.map(step => (
          <StepTypeCount key={step.type} {...step} />
        ))}
        {sessions && <PhysicalModuleContent sessions={sessions} />}
      </View>
    </Collapsible>
  );
}

const renderModule = (module: CatalogModuleRow) => <CatalogModuleItem key={module.id} {...module} />;

const renderTitle = (title: string) => (
  <ThemedText role="heading" weight="bold" useDefaultLineHeight>
    {title}
  </ThemedText>
);

export function CatalogModulesTab({ trainingId }: { trainingId: number }) {
  const { modules, modulesSessionGroupViewMode } = useTrainingData(modulesGenerator, trainingId);
  const { online, sessionGroups } = modulesSessionGroupViewMode;
  const displaySessionGroups = sessionGroups.length > 0;
  if (!displaySessionGroups) return <View style={styles.list}>{modules.map(renderModule)}</View>;

  return (
    <View style={styles.list}>
      {online.length > 0 && renderTitle(i18n.t('online_modules'))}
      {online.map(renderModule)}
      {renderTitle(i18n.t('training_sessions'))}
      {sessionGroups.map(({ id, title, sessions }) => (
        <Collapsible
          key={id}
          collapsedIcon="arrow-up"
          heading={<ModuleHeading imageSource={illustrations['module-physical']} title={title} />}
        >
          <View style={styles.groupSessions}>
            <GroupSessions sessions={sessions} />
          </View>
        </Collapsible>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: metrics.GRIDx3 },
  content: { marginStart: MODULE_INDENT, marginTop: metrics.GRIDx1, gap: metrics.GRIDx2 },
  groupSessions: { marginStart: metrics.GRIDx4 },
  step: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  stepImage: { width: STEP_IMAGE_SIZE, height: STEP_IMAGE_SIZE },
  stepName: { flex: 1 },
});
