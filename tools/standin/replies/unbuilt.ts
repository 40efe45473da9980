// Empty answers to the requests of features that are not built yet. A feature takes its lines out when it brings its own rules.
import { MsgML2 } from '#game';
import { on } from '../game/answers';

/** For requests whose reply the client doesn't read yet. */
const ignore = () => {};

on(MsgML2.GetWorldExp, ignore);
