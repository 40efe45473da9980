/*
 * Groups guild skill rows by slot as they are parsed, and answers from those lists what a level
 * gives, what the next one adds and costs, and whether the player can buy it. Level n sits at
 * index n - 1, so n used as an index reaches the next level; level 0 means a skill not yet
 * learned. Nothing sorts the rows, so each slot's levels must arrive rising and without gaps. The
 * upgrade check also reads the player's guild and item amounts.
 */
import { Ins } from '#core';
import { _SD, attrPairs, MainCommon, RowOf, s_battle_power, TableOf, ui, VQGuildMgr, type AttrObj, type Dic, type Row } from '#game';
import { TEXT } from '#texts';

/** A level of a guild skill; its attributes are totals. */
export class s_guild_skill_item extends RowOf({
    id: 0,
    skillPos: 0,
    guildLev: 0,
    skillLev: 0,
    uplev_cost_num1: 0,
    img: 0,
    attType1: 0,
    attVal1: 0,
    attType2: 0,
    attVal2: 0,
    uplev_cost_item: _SD(10, 100),
    uplev_cost_item2: _SD(11, 0),
    uplev_cost_num2: _SD(12, 0),
}) {
    get res(): string {
        return `skill_${this.img}_png`;
    }

    get attObj(): Record<number, number> {
        return Object.fromEntries(attrPairs(this, 'attType1', 2));
    }

    get bp(): number {
        return s_battle_power.Ins.GetObjAttrPower(this.attObj);
    }
}

export class s_guild_skill extends TableOf(s_guild_skill_item) {
    static get Ins(): s_guild_skill {
        return Ins(s_guild_skill);
    }

    /** The levels of each skill slot, the first at 0. */
    private readonly skillObj: Dic<Row[]> = {};
    private readonly defAttObj: AttrObj = {};
    private readonly _guild_lev2max_skill_lev: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const it = this.look(row),
            levels = (this.skillObj[it.skillPos] ??= []);
        // Only the first row of a slot supplies attribute types, so it has to name every attribute
        // that the higher levels raise.
        if (!levels.length) for (const type in it.attObj) this.defAttObj[type] = 0;
        levels.push(row);
        // Keeps the highest skill level, over all slots, among the rows that name exactly this
        // guild level.
        this._guild_lev2max_skill_lev[it.guildLev] = Math.max(it.skillLev, this._guild_lev2max_skill_lev[it.guildLev] ?? 0);
    }

    /**
     * A level above the top reads the top row: with 10 levels, 12 becomes index 9. Level 0 reads
     * index -1, where no row exists.
     */
    GetCurItem(slot: number, lev: number): s_guild_skill_item | undefined {
        const levels = this.skillObj[slot];
        return levels && this.view(levels[Math.min(lev, levels.length) - 1]);
    }

    /** 0 the skill can rise, -1 the highest level, -2 not possible, -3 items missing, -4 the guild's level is too low. */
    checkUpStatus(slot: number, lev: number, showTip = false): number {
        const levels = this.skillObj[slot],
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        // Level 0 has no row of its own and is let through; a level beyond the list ends here with
        // -2, so the next test only has to compare with the length.
        if (!VQGuildMgr.Ins.GetMyGuildId() || !levels || (lev && !levels[lev - 1])) return -2;
        if (lev === levels.length) {
            if (showTip) ui.refuse(TEXT.guildSkillAtTop);
            return -1;
        }
        const next = this.look(levels[lev]);
        if (!next?.id || !guild) return -2;
        if (guild.lev < next.guildLev) {
            if (showTip) ui.refuse(TEXT.guildLevelTooLow);
            return -4;
        }
        // The second item is not looked at when the first is short, so the player sees no tip for
        // both at once.
        const paid =
            MainCommon.CheckItemNumWithTip(next.uplev_cost_item, next.uplev_cost_num1, showTip) &&
            MainCommon.CheckItemNumWithTip(next.uplev_cost_item2, next.uplev_cost_num2, showTip);
        return paid ? 0 : -3;
    }

    /**
     * Icon of the slot's first level, or image 1 when the slot is unknown or its image is 0.
     */
    GetDefRes(slot: number): string {
        return `skill_${this.look(this.skillObj[slot]?.[0])?.img || 1}_png`;
    }

    /** What the next level adds. */
    GetUpObj(slot: number, lev: number): Dic<number> | undefined {
        const next = this.GetUpCostItem(slot, lev)?.attObj;
        if (!next) return undefined;
        // At level 0 nothing is subtracted. The slot's list surely exists here, because a next
        // level was just found in it.
        const now = lev ? (this.look(this.skillObj[slot]![lev - 1])?.attObj ?? {}) : {};
        // Levels hold totals, so the gain is a difference: 100 now and 150 next gives 50. An
        // attribute new at the next level counts in full.
        return Object.fromEntries(Object.entries(next).map(([type, value]) => [type, value - (now[Number(type)] ?? 0)]));
    }

    /** The next level, which says what it costs. */
    GetUpCostItem(slot: number, lev: number): s_guild_skill_item | undefined {
        return this.view(this.skillObj[slot]?.[lev]);
    }

    /** Every attribute of the guild skills, at 0. */
    GetDefAtt(): AttrObj {
        // A copy, so that a caller can add values to it without changing the shared zeros.
        return { ...this.defAttObj };
    }

    getMaxSkillLevByGuildLev(guildLev: number): number {
        return this._guild_lev2max_skill_lev[guildLev] ?? 0;
    }
}
