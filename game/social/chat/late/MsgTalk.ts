import { MsgTalk, TALK_WORLD } from '#game';
import { ChatUploadMgr, UPLOAD } from '#late';

/** A line for everybody. */
export function createBarrage(talk: string, kind: number, uid = 0): MsgTalk {
    if (kind === TALK_WORLD) ChatUploadMgr.Ins.uploadChat(UPLOAD.world, talk);
    return new MsgTalk().BuildMsg(talk, kind, uid);
}
