import './models';
import './controller';
