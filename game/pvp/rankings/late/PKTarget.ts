import { flag, i32, MsgRecord, rec } from '#core';
import { ToptenzUserInfo } from '#game';

/** One of the players whom one may fight, and his place from 1. */
export class PKTarget extends MsgRecord({ n32Position: i32, isRobot: flag, player: rec(ToptenzUserInfo) }) {}
