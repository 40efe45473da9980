import { MsgVX4 } from '#late';
import { on } from '../../game/answers';

/** Chooses the carnival's gifts; servers that never merged have none. */
const MERGED = 1;

on(MsgVX4.AskMergeSwjlGetFlagReq, c => c.send(MsgVX4, 25, c.store.clock.mergeDay ? MERGED : 0));
