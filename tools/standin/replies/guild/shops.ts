// The guild's two shops, whose goods change, and what members give to the guild.
import {
    DAY_SECONDS,
    GAIN,
    GUILD_REFRESH_CONV_COST,
    GUILD_REFRESH_CONV_TIME,
    GUILD_SHOP_CFG,
    IsGuildItem,
    ITEM,
    MsgShop,
    s_achieve,
    SERVER_ZONE_SECONDS,
    SHOP,
} from '#game';
import { MsgVX2, s_guild_exchange } from '#late';
import { progress, setProgress } from '../../game/achievements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { addContribution, addGuildExp, memberOf, ownGuild } from '../../game/guilds';
import { atNewDay, beforeLogin, eachMinute } from '../../game/hooks';
import { grant, onPaid, pay, type Amount } from '../../game/items';
import { whenUsed } from '../../game/itemUses';
import { clearCounts, makeGood, resetShop, sendGoods, shopRule, shopsOf, type Good } from '../../game/shops';
import { roleState } from '../../game/state';

/** Paid with contribution: item, count, price. */
// prettier-ignore
const WARES: [number, number, number][] = [
    [ITEM.enhanceStone, 10, 100], [ITEM.prayerItem, 1, 400], [ITEM.recruitTicket, 1, 1500], [ITEM.rebirthItem, 1, 400], [ITEM.guildWorshipItem, 1, 900],
    [ITEM.godStarStone, 5, 500], [ITEM.roleSkillBook, 5, 300], [ITEM.wingRankItem, 10, 300], [ITEM.wingRankItem + 1, 10, 300], [ITEM.godMercenaryDrug, 10, 300],
    [ITEM.recastStone, 10, 400], [ITEM.guildEnvelopeTicket, 1, 800], [ITEM.highGodPill, 5, 450],
    [ITEM.weaponRankItem, 10, 300], [ITEM.talismanRankItem, 10, 300], [ITEM.petRankItem, 10, 300], [ITEM.formationRankItem, 10, 300], [ITEM.stateRankItem, 10, 300],
    [ITEM.beastRankItem, 10, 300], [ITEM.lineageRankItem, 10, 300], [ITEM.maidRankItem, 10, 300], [ITEM.warBookRankItem, 10, 300],
];
const SHOWN = 9;

/** Paid with what the guild's copy and map bring. Of three qualities, eight goods each. */
const EXCHANGES: { costs: Amount[]; item: Amount }[] = [1, 2, 3].flatMap(quality =>
    Array.from({ length: 8 }, (_, i) => ({
        costs: [
            [480 + (i % 3), quality],
            [480 + ((i + 1) % 3), quality],
        ] as Amount[],
        item: [WARES[(i + quality) % WARES.length][0], 5 * quality] as Amount,
    })),
);
const EXCHANGES_SHOWN = 4;
const HALF_DAY = DAY_SECONDS / 2;

/** The guild's shop changes at midnight and at noon. */
const halfDay = (c: Connection) => Math.floor((c.now + SERVER_ZONE_SECONDS) / HALF_DAY);

/** Each half day, and each refresh, brings other goods. */
function guildGoods(c: Connection): Good[] {
    const first = SHOWN * halfDay(c) + (WARES.length - SHOWN) * (shopsOf(c).resets[SHOP.guildGoods] ?? 0);
    return Array.from({ length: SHOWN }, (_, place) => {
        const at = (first + place) % WARES.length,
            [item, count, price] = WARES[at];
        return makeGood(SHOP.guildGoods * 1000 + at + 1, [[ITEM.guildContribution, price]], [[item, count]], { limit: 3, oldPrice: price });
    });
}

function exchangeGoods(c: Connection): Good[] {
    const day = Math.floor(halfDay(c) / 2) + 5 * (shopsOf(c).resets[SHOP.guildExchange] ?? 0);
    return Array.from({ length: EXCHANGES_SHOWN }, (_, place) => {
        const at = (day * 7 + place * 5) % EXCHANGES.length,
            { costs, item } = EXCHANGES[at];
        return makeGood(SHOP.guildExchange * 1000 + at + 1, costs, [item], { limit: 1 });
    });
}

const isMember = (c: Connection) => !!ownGuild(c);
shopRule(SHOP.guildGoods, { goods: guildGoods, allows: isMember });
shopRule(SHOP.guildExchange, { goods: exchangeGoods, allows: isMember });

/** The half day whose goods the role has. */
const seen = roleState('guildShop', () => ({ halfDay: 0 }));

function changeGoods(c: Connection): void {
    if (seen(c).halfDay === halfDay(c)) return;
    seen(c).halfDay = halfDay(c);
    clearCounts(c, SHOP.guildGoods);
    sendGoods(c, SHOP.guildGoods);
}
beforeLogin(changeGoods);
eachMinute(changeGoods);
atNewDay(c => {
    for (const { achieve_type } of s_guild_exchange.Ins.ofType(1)) setProgress(c, achieve_type, { reached: 0 });
});

on(MsgShop.AskRefreshGuildShop, c => {
    const isPaid = isMember(c) && pay(c, [[GUILD_SHOP_CFG.REFERSH_COST_ITEM, GUILD_SHOP_CFG.REFRESH_COST_NUM]]);
    if (isPaid) resetShop(c, SHOP.guildGoods);
    c.send(MsgShop, 32, Number(isPaid));
});

on(MsgShop.CreateRefreshShopReq, (c, type) => {
    const mayRefresh = type === SHOP.guildExchange && (shopsOf(c).resets[type] ?? 0) < GUILD_REFRESH_CONV_TIME,
        isPaid = mayRefresh && isMember(c) && pay(c, [[ITEM.premiumMoney, GUILD_REFRESH_CONV_COST]]);
    if (isPaid) resetShop(c, type);
    c.send(MsgShop, 19, type, Number(isPaid));
});

// Gifts to the guild

const CONTRIBUTION_PER_ITEM = 400,
    EXP_PER_ITEM = 200,
    CONTRIBUTION_PER_EXCHANGE = 100;

whenUsed((c, type, count) =>
    IsGuildItem(type) && isMember(c) ? { award: [[ITEM.guildContribution, CONTRIBUTION_PER_ITEM * count]] } : undefined,
);

onPaid((c, type, count) => {
    const guild = IsGuildItem(type) ? ownGuild(c) : undefined;
    if (!guild) return;
    addGuildExp(c, guild, EXP_PER_ITEM * count);
    addContribution(c, guild, memberOf(guild, c.role.id)!, CONTRIBUTION_PER_ITEM * count);
});

on(MsgVX2.CreateExchangeReq, (c, item) => {
    const row = s_guild_exchange.Ins.ofType(1).find(it => it.item_type === item),
        made = row && progress(c, row.achieve_type).reached;
    if (!row || !isMember(c) || made! >= s_achieve.Ins.QueryForValue(row.achieve_type) || !pay(c, [[item, 1]])) return;
    setProgress(c, row.achieve_type, { reached: made! + 1 });
    grant(c, [[ITEM.guildContribution, CONTRIBUTION_PER_EXCHANGE]], GAIN.toasts);
});
