import { withoutHiddenMarks } from '#core';
import { ATTR, DATA_SET, MsgCard2, VQAttrObserver, VQComAttrMgr } from '#game';

/** The server's answer doesn't repeat it. */
let asked = '';

/** Asks for another name of the role. */
export function askForName(name: string): void {
    if (MsgCard2.CreateSetUserNameReq(name).send()) asked = withoutHiddenMarks(name);
}

/** The role has the name now, whichever window asked for it and whether that is still open. */
export function takeAskedName(): void {
    VQComAttrMgr.Ins.QueryDataSet(DATA_SET.identity)[ATTR.name] = asked;
    VQAttrObserver.dispatchEvent(ATTR.name);
}
