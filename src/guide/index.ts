import './models';
import './nextGuide';
