import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { openCertificate } from '#/core/profile/profileActions';
import { certificatesSelector, groupsSelector } from '#/core/profile/profileSelectors';
import type { Group } from '#/core/profile/profileTypes';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { Card } from '#/kit/cards/Card';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ScrollView } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

interface HorizontalImageListProps<Item> {
  title: string;
  items?: Item[];
  onPress?: (item: Item) => void;
}

const Tile = ({ name, imgUrl }: Group) => (
  <View style={styles.tile}>
    <ImageWithPlaceholder
      rounded
      source={imgUrl ? { uri: imgUrl } : null}
      width={metrics.GRIDx8}
      height={metrics.GRIDx8}
      placeholderIconName="school"
    />
    <ThemedText size="s" align="center" numberOfLines={2}>
      {name}
    </ThemedText>
  </View>
);

function HorizontalImageList<Item extends Group>({ title, items, onPress }: HorizontalImageListProps<Item>) {
  if (!items?.length) return null;
  return (
    <Card title={title.toUpperCase()} containerStyle={commonStyles.card}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {items.map((item, position) =>
          onPress ? (
            <Touchable key={position} accessibilityRole="link" onPress={() => onPress(item)}>
              <Tile {...item} />
            </Touchable>
          ) : (
            <Tile key={position} {...item} />
          ),
        )}
      </ScrollView>
    </Card>
  );
}

export const ProfileGroups = () => (
  <HorizontalImageList title={i18n.t('my_groups')} items={useAppSelector(groupsSelector)} />
);

export function ProfileBadges() {
  const dispatch = useAppDispatch();
  return (
    <HorizontalImageList
      title={i18n.t('badges')}
      items={useAppSelector(certificatesSelector)}
      onPress={({ id, url }) => dispatch(openCertificate(id, url))}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: metrics.GRIDx3,
    paddingHorizontal: metrics.GRIDx3,
    // Room for the keyboard focus ring.
    paddingVertical: metrics.GRIDx1,
  },
  tile: { alignItems: 'center', gap: metrics.GRIDx1, width: 15 * metrics.GRIDx1 },
});
