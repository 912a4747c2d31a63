// Spare: a model for the lines of the marquees.

import { AutoBind } from '../../../framework';
import { IMarquessModel } from '../interfaces';

@AutoBind(IMarquessModel)
export class IMarquessModelImplement extends IMarquessModel {}
