import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import type { RegistrationDialogData } from '../../selectors/registration';
import { IconTextRow } from '../IconTextRow';
import { ModuleHeading } from '../ModuleHeading';
import { SessionInfo } from '../SessionInfo';
import { SelectableCard } from './SelectableCard';

function Empty({ text }: { text: string }) {
  return (
    <ThemedText color={colors.ravenGrey} useDefaultLineHeight>
      {text}
    </ThemedText>
  );
}

interface TrainingSessionsChooserProps {
  periods: RegistrationDialogData['trainingSessions'];
  chosenId?: number;
  onChoose: (id: number) => void;
}

export function TrainingSessionsChooser({ periods, chosenId, onChoose }: TrainingSessionsChooserProps) {
  const title = i18n.t('choose_training_session');
  return (
    <View role="radiogroup" aria-label={title} style={styles.choices}>
      <HeadingText type="title1" color={colors.ravenGrey}>
        {title.toUpperCase()}
      </HeadingText>
      {periods.map(({ id, date }) => (
        <SelectableCard key={id} selected={id === chosenId} onPress={() => onChoose(id)}>
          <IconTextRow iconName="time" text={date} />
        </SelectableCard>
      ))}
      {periods.length === 0 && <Empty text={i18n.t('no_training_session')} />}
    </View>
  );
}

interface ClassroomSessionsChooserProps {
  modules: RegistrationDialogData['physicalSessions'];
  /** Session ids by module id. */
  chosenIds: Record<number, number>;
  onChoose: (chosenIds: Record<number, number>) => void;
}

export function ClassroomSessionsChooser({ modules, chosenIds, onChoose }: ClassroomSessionsChooserProps) {
  if (modules.length === 0) return <Empty text={i18n.t('no_sessions')} />;
  return (
    <View style={styles.modules}>
      {modules.map(({ id, title, imageSource, sessions }) => (
        <View key={id} role="radiogroup" aria-label={title} style={styles.choices}>
          <ModuleHeading
            imageSource={imageSource}
            title={title}
            subtitle={i18n.t('choose_classroom_session')}
          />
          {sessions.map(session => (
            <SelectableCard
              key={session.id}
              selected={chosenIds[id] === session.id}
              disabled={!session.hasAvailableSeats}
              onPress={() => onChoose({ ...chosenIds, [id]: session.id })}
            >
              <SessionInfo {...session} />
            </SelectableCard>
          ))}
          {sessions.length === 0 && <Empty text={i18n.t('no_sessions')} />}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  modules: { gap: metrics.GRIDx4 },
  choices: { gap: metrics.GRIDx2 },
});
