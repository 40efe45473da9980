import { Ins } from '#core';
import { _SD_IS, BitTest, KeyTable, RowOf, valuesOf, type Row } from '#game';
import { FmlBattleMgr } from '#late';

const PVP = 2;

/** A node of the weekly guild battle. */
export class s_guild_battle_item extends RowOf({
    id: 0,
    /** 1 against monsters, 2 against the other guild. */
    ptype: 0,
    /** Its bit in the side's break flags. */
    nodeId: 0,
    door: 0,
    score: 0,
    defenseScore: 0,
    giftId: 0,
    isPvp: _SD_IS(7, 1),
    /** Reward while bets are open. */
    wgiftId: 0,
}) {}

export class s_guild_battle extends KeyTable(s_guild_battle_item) {
    static get Ins(): s_guild_battle {
        return Ins(s_guild_battle);
    }

    /** Side, door. */
    private readonly obj = this.rowsBy('ptype', 'door');

    GetGiftId(side: number, door: number): number | undefined {
        return this.GetGiftIdEx(side, door, FmlBattleMgr.Ins.CanBet);
    }

    /** Nothing for a door whose rows have no gift. */
    GetGiftIdEx(side: number, door: number, betting: boolean): number | undefined {
        const rows = this.obj[side]?.[door];
        return rows ? rows.map(row => this.look(row)[betting ? 'wgiftId' : 'giftId']).find(gift => gift) : 0;
    }

    GetInfoArr(side: number, door: number): Row[] {
        return this.obj[side]?.[door] ?? [];
    }

    /** Each door has four bits. */
    IsBroke(side: number, door: number, index: number): boolean {
        return this.IsBrokeNode(side, 4 * (door - 1) + index);
    }

    IsBrokeNode(side: number, node: number): boolean {
        return BitTest(FmlBattleMgr.Ins.GetFlag(side), node);
    }

    GetDefPoint(door: number): number {
        return this.look(this.obj[PVP]?.[door]?.[0])?.defenseScore ?? 0;
    }

    GetBrokePoint(node: number, side = PVP): number | undefined {
        const doors = this.obj[side];
        return doors
            ? this.look(
                  valuesOf(doors)
                      .flat()
                      .find(row => this.look(row).nodeId === node),
              )?.score
            : 0;
    }
}
