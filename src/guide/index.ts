import './whichGuideWhen';
