import { MsgML, MsgML2 } from '#game';
import { on } from '../game/answers';
import { setAttr } from '../game/role';

const ATTR_MAP = 100000011;
const ATTR_SPEED = 100000013;
const DAY = 86400000;

export const world = [
    on(MsgML2.QuerySVRDayReq, c => c.send(MsgML2, 1, Math.floor((Date.now() - c.store.opened) / DAY) + 1, 0)),
    on(MsgML2.SetSpdRate, (c, rate) => setAttr(c, ATTR_SPEED, rate)),
    on(MsgML.Create_EndMap, () => {}),
    on(MsgML.Create_EnterMap, (c, map) => {
        setAttr(c, ATTR_MAP, map);
        c.send(MsgML, 3, map, true);
    }),
];
