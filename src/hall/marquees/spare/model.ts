// Unused: stores the messages of the marquees.

import { AutoBind } from '../../../framework';
import { IMarquessModel } from '../interfaces';

@AutoBind(IMarquessModel)
export class IMarquessModelImplement extends IMarquessModel {}
