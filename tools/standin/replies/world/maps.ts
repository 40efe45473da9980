import { ATTR, MsgH5, MsgML, MsgML2 } from '#game';
import { on } from '../../game/answers';
import { atLogin } from '../../game/hooks';
import { setAttr } from '../../game/role';

atLogin(c => c.send(MsgH5, 92, []));

on(MsgML2.SetSpdRate, (c, rate) => setAttr(c, ATTR.battleSpeed, rate));
on(MsgML.Create_EndMap, () => {});
on(MsgML.Create_EnterMap, (c, map) => {
    setAttr(c, ATTR.mainMap, map);
    c.send(MsgML, 3, map, true);
});
