/*
 * Renders one long HTML sample inside a scroll view, because the text is far taller than the space
 * a story gets.
 */
import { HTMLView } from '#/kit/html/HTMLView';
import { ScrollView } from '#/kit/lists/ScrollView';
import { type StoryGroup, story } from '#/kit/stories/gallery/story';
import { richText } from '#/kit/stories/samples/richText';

export const htmlView: StoryGroup = {
  title: 'HTMLView',
  stories: [
    story('with all that authors put in', () => (
      <ScrollView>
        <HTMLView html={richText} />
      </ScrollView>
    )),
  ],
};
