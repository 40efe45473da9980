import {
    CARD_KIND,
    MsgVX,
    nextSpiritSlot,
    s_spirit,
    s_spirit_unlock,
    SOUL_POS_OPEN_COST_ITEM,
    SPIRIT_ATTR,
    spiritAttrs,
    spiritSlotCode,
    SYSTEM,
    ATTR,
    s_sys_open_limit,
    GAIN,
} from '#game';
import { on } from '../../game/answers';
import { powerChanged, powerSource } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { forVeteran } from '../../game/hooks';
import { grant, pay } from '../../game/items';
import { attr } from '../../game/role';
import { roleState, tells } from '../../game/state';

const spiritOf = roleState('spirit', () => ({ level: 1, exp: 0, unlock: 0 }));

const isOpen = (c: Connection) => attr(c, ATTR.level) >= s_sys_open_limit.Ins.getLev(SYSTEM.spirit);

tells(MsgVX, 88, (c, tell) => {
    for (const name of ['level', 'exp', 'unlock'] as const) tell(SPIRIT_ATTR[name], spiritOf(c)[name]);
});

powerSource((c, card) => card.mainType === CARD_KIND.hero && isOpen(c) && spiritAttrs(spiritOf(c).level, spiritOf(c).unlock));

function feed(c: Connection): boolean {
    const spirit = spiritOf(c),
        row = s_spirit.Ins.Query(spirit.level);
    if (!isOpen(c) || !row || spirit.level >= s_spirit.Ins.MaxLev || !pay(c, [[row.cost_item, row.cost_num]])) return false;
    spirit.exp += row.exp_per;
    if (spirit.exp >= row.total_exp) {
        spirit.level++;
        spirit.exp = 0;
        powerChanged(c);
    }
    return true;
}

function unlock(c: Connection, level: number, slot: number): boolean {
    const spirit = spiritOf(c),
        row = s_spirit_unlock.Ins.Query(level, slot),
        code = spiritSlotCode(level, slot);
    if (!isOpen(c) || !row || level > spirit.level || code !== nextSpiritSlot(spirit.unlock)) return false;
    if (!pay(c, [[SOUL_POS_OPEN_COST_ITEM, row.cost_num]])) return false;
    spirit.unlock = code;
    powerChanged(c);
    return true;
}

on(MsgVX.AskSoulUp, c => c.send(MsgVX, 86, feed(c)));
on(MsgVX.AskSoulUnlock, (c, level, slot) => c.send(MsgVX, 87, unlock(c, level, slot)));

forVeteran(c => {
    const spirit = spiritOf(c);
    if (!spirit.unlock) Object.assign(spirit, { level: Math.max(3, spirit.level), unlock: spiritSlotCode(2, 2) });
    grant(
        c,
        [
            [s_spirit.Ins.Query(1)!.cost_item, 2000],
            [SOUL_POS_OPEN_COST_ITEM, 100],
        ],
        GAIN.silent,
    );
});
