import { MsgTalk, TALK } from '#game';
import { ChatUploadMgr, UPLOAD } from '#late';

/** A line for everybody. */
export function createBarrage(talk: string, kind: number, uid = 0): MsgTalk {
    if (kind === TALK.world) ChatUploadMgr.Ins.uploadChat(UPLOAD.world, talk);
    return new MsgTalk().BuildMsg(talk, kind, uid);
}
