import { HeadingText } from '#/kit/text/HeadingText';
import { metrics } from '#/kit/theme/metrics';

interface FilterTitleProps {
  title: string;
  spaceBelow?: number;
}

export function FilterTitle({ title, spaceBelow = metrics.GRIDx1 }: FilterTitleProps) {
  return (
    <HeadingText type="title2" role="heading" style={{ marginBottom: spaceBelow }}>
      {title}
    </HeadingText>
  );
}
