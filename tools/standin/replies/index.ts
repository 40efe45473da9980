import type { Answer } from '../game/answers';
import { login } from './login';
import { mail } from './mail';
import { social } from './social';
import { world } from './world';

/** The answers of all features, one file for each. */
export const answers: Answer[] = [login, mail, social, world].flat();
