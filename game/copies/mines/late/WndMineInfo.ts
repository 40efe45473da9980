import type { Event, RadioButtonGroup } from '#engine';
import { Ins, Observer } from '#core';
import { BaseItemRenderer, EVT_MINE_GUILD_LIST, EVT_MINE_LOG, formateTimeStr, MINE_AREA_BUFF, partN, ui, WND, WndBase } from '#game';
import { getMineBattleTypeStr, MINE_BATTLE_LOG_TYPE, MineMgr, s_mine_battle, type MineFamilyInfo, type MineLog } from '#late';
import type { MineGuildRowSkin, MineLogRowSkin, MineLogSkin } from '#types';
import { TEXT } from '#texts';

const GUILD_MINES = 1;
/** The logs by their tabs. */
const LOGS: Readonly<Record<number, number>> = {
    2: MINE_BATTLE_LOG_TYPE.guild,
    3: MINE_BATTLE_LOG_TYPE.server,
    4: MINE_BATTLE_LOG_TYPE.user,
};

/** The mines of the player's guild, and the fights of the guild, the server and the player. */
export class WndMineInfo extends WndBase<MineLogSkin> {
    static get Ins(): WndMineInfo {
        return Ins(WndMineInfo);
    }
    static wnd = { id: WND.mineLogs, skin: 'MineLogSkin', need_black: true };

    private curTab = GUILD_MINES;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('log1', (e: Event) => {
            this.curTab = Number((e.currentTarget as RadioButtonGroup).selectedValue);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MINE_LOG, EVT_MINE_GUILD_LIST]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, curTab: tab } = this,
            mines = MineMgr.Ins;
        if (!skin) return;
        ui.SetSelectionVal(skin.log1, tab);
        skin.frame.title = partN(skin, 'log', tab)!.label;
        ui.showInLayout(skin.g_score, tab === GUILD_MINES);
        if (tab === GUILD_MINES) {
            mines.askFamilyMember();
            this.showRows(mines.getMineFamilyArr(), minefamilyTbl);
        } else {
            mines.askLog(LOGS[tab]);
            // The latest fight stands first.
            this.showRows(mines.getMineLog(LOGS[tab])?.reverse(), mineLogTbl);
        }
    }

    /** @param rows undefined while the server hasn't answered */
    private showRows<T>(rows: readonly T[] | undefined, row: new () => BaseItemRenderer<object, T>): void {
        ui.InitList(this.curSkin?.list, [], row);
        ui.SetListData(this.curSkin?.list, [...(rows ?? [])], this.curTab);
        ui.ShowCtrl(this.curSkin?.none, rows?.length === 0);
        ui.SetStr(this.curSkin?.none.labelDisplay, this.curTab === GUILD_MINES ? TEXT.noGuildMines : TEXT.noMineFights);
    }

    goToArea(area: number): void {
        this.SimpleClose();
        ui.openFor(WND.mineMap, area);
    }
}

class minefamilyTbl extends BaseItemRenderer<MineGuildRowSkin, MineFamilyInfo> {
    static skin = 'MineGuildRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('go', () => WndMineInfo.Ins.goToArea(this.data.area));
    }

    override OnDataChg(): void {
        const { parts, data: mine } = this;
        ui.SetText(parts.Name, mine.szMemberName);
        ui.SetText(parts.bonus, MINE_AREA_BUFF[MineMgr.Ins.getAreaFamilyNumber(mine.area)] ?? '');
        ui.SetText(parts.location, s_mine_battle.Ins.QueryName(mine.u32MineID));
    }
}

class mineLogTbl extends BaseItemRenderer<MineLogRowSkin, MineLog> {
    static skin = 'MineLogRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('go', () => WndMineInfo.Ins.goToArea(this.data.area));
    }

    override OnDataChg(): void {
        const { parts, data: log } = this;
        ui.SetText(parts.type, `【${getMineBattleTypeStr(log.u8AtkType)}】`);
        ui.SetText(parts.time, formateTimeStr(log.i64LogTime * 1000));
        ui.SetTextFlow(parts.txt, MineMgr.Ins.formateMineLog(log));
    }
}
