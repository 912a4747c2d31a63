// Spare: the lines of the marquees as a model of their own.

import { AutoBind } from '../../../framework';
import { IMarquessModel } from '../interfaces';

@AutoBind(IMarquessModel)
export class IMarquessModelImplement extends IMarquessModel {}
