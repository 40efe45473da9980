import { GAIN, GM_POS_SORT, MsgML, PET_BTL_POS_INFO, s_item_type } from '#game';
import { on } from '../../game/answers';
import { openPositionEarly } from '../../game/formations';
import { grant, pay, withPremium } from '../../game/items';

on(MsgML.createByGoodItem, (c, type, count) => {
    const position = GM_POS_SORT.find(pos => PET_BTL_POS_INFO[pos]?.[4] === type);
    if (position) return openPositionEarly(c, position);
    const row = s_item_type.Ins.Query(type);
    if (!count || !row?.emoney_type || !row.emoney_price) return;
    if (pay(c, withPremium(c, [[row.emoney_type, row.emoney_price * count]]))) grant(c, [[type, count]], GAIN.toasts);
});
