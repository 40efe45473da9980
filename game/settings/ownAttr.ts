import { ATTR, DATA_SET, VQComAttrMgr } from '#game';

/** A numeric attribute of the player (`ATTR`), or a currency; 0 until the server has sent it. */
export function ownAttr(id: number): number {
    return VQComAttrMgr.Ins.Query(id, 0, id === ATTR.id || id === ATTR.look ? DATA_SET.identity : DATA_SET.player);
}

export function ownName(): string {
    return VQComAttrMgr.Ins.Query(ATTR.name, '', DATA_SET.identity);
}
