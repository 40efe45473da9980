import { MsgTalk } from '#game';
import { ChatUploadMgr, UPLOAD } from '#late';

const KIND_WORLD = 2008;

/** A line for everybody. */
export function createBarrage(talk: string, kind: number, uid = 0): MsgTalk {
    if (kind === KIND_WORLD) ChatUploadMgr.Ins.uploadChat(UPLOAD.world, talk);
    return new MsgTalk().BuildMsg(talk, kind, uid);
}
