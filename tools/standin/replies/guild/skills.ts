import { addAttrs, CARD_KIND, GUILD_SKILL_NUM, type AttrObj } from '#game';
import { MsgGuild, s_guild_skill } from '#late';
import { on } from '../../game/answers';
import { powerChanged, powerSource, settlePower } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { onGuildChanged, ownGuild } from '../../game/guilds';
import { pay } from '../../game/items';
import { roleState } from '../../game/state';

/** Levels by slot. They are the player's own, and sleep while he is in no guild. */
const levelsOf = roleState('guildSkills', () => ({}) as Record<number, number>);

const sendLevels = (c: Connection) =>
    c.send(
        MsgGuild,
        165,
        Object.entries(levelsOf(c)).flatMap(([slot, lev]) => [Number(slot), lev]),
    );

on(MsgGuild.CreateQueryMyGuildSkill, sendLevels);

on(MsgGuild.RaiseGuildSkillReq, (c, slot) => {
    const levels = levelsOf(c),
        next = slot >= 1 && slot <= GUILD_SKILL_NUM ? s_guild_skill.Ins.GetUpCostItem(slot, levels[slot] ?? 0) : undefined,
        costs = [
            [next?.uplev_cost_item ?? 0, next?.uplev_cost_num1 ?? 0],
            [next?.uplev_cost_item2 ?? 0, next?.uplev_cost_num2 ?? 0],
        ] as const;
    if (next && (ownGuild(c)?.level ?? 0) >= next.guildLev && pay(c, costs)) {
        levels[slot] = next.skillLev;
        powerChanged(c);
    }
    c.send(MsgGuild, 166, [slot, levels[slot] ?? 0]);
});

onGuildChanged(c => {
    powerChanged(c);
    settlePower(c);
});
powerSource((c, card) =>
    card.mainType === CARD_KIND.hero && ownGuild(c)
        ? Object.entries(levelsOf(c)).reduce(
              (attrs: AttrObj, [slot, lev]) => addAttrs(attrs, s_guild_skill.Ins.GetCurItem(Number(slot), lev)?.attObj),
              {},
          )
        : {},
);
