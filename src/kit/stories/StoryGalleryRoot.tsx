import CenterView from './CenterView';

const StoryGalleryRoot = () => <CenterView />;

export default StoryGalleryRoot;
