import { Config, getScreenHeight, getScreenWidth, VQScrObserver, WorldInfoMgr } from '#core';
import { BATTLE_POS, BATTLE_POS_WEB, BATTLE_POS_WH, type XY } from '#game';

/** The points of the screen on which the ten slots of each camp stand. */
export type BattleLayout = Record<number, XY[]>;

/** Layouts by the number of own players, less one. */
export const BATTLE_POS_INFO: BattleLayout[] = [];
/** Layouts of a player who fights alone, by the number of his front-row cards, less one. */
export const BATTLE_POS_ONE: BattleLayout[] = [];
/** Where on the screen things that fall from the sky land, by camp. */
export const SKY_ITEM_POS: Record<number, XY> = {};
/** Speed attribute of fighters: ten times a walk. */
export const BTL_SPD = 100000;

const TEAM_LAYOUTS = 3;

/** The geometry of the battle field. Camp 1 stands in the lower right, camp 2 in the upper left. */
export class BattleFunc {
    /** The diagonal between the camps. */
    static readonly CP_LINE: XY = { x: 1, y: -1 };
    /** One step from camp 2 towards camp 1. */
    static readonly DIR_DIS_XR = 0.866;
    static readonly DIR_DIS_YR = 0.5;

    static Init(): boolean {
        BattleFunc.UpdateBattleInfo();
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, BattleFunc.UpdateBattleInfo);
        return true;
    }

    /** Keeps the field in the middle of the screen. */
    static UpdateBattleInfo(): void {
        const source = Config.WEB_GAME ? BATTLE_POS_WEB : BATTLE_POS,
            ox = (getScreenWidth() - BATTLE_POS_WH[0]) >> 1,
            oy = (getScreenHeight() - BATTLE_POS_WH[1]) >> 1,
            moved = ({ x, y }: XY): XY => ({ x: x + ox, y: y + oy });
        for (let i = 0; i < source.length / 2; i++) {
            const layout = { 1: source[2 * i + 1].map(moved), 2: source[2 * i].map(moved) };
            if (i < TEAM_LAYOUTS) BATTLE_POS_INFO[i] = layout;
            else BATTLE_POS_ONE[i - TEAM_LAYOUTS] = layout;
        }
        SKY_ITEM_POS[1] = moved({ x: 380, y: 440 });
        SKY_ITEM_POS[2] = moved({ x: 230, y: 305 });
    }

    /** From the coordinates that the game is designed in to those of the world. */
    static GetWorldFixedX(x: number): number {
        return WorldInfoMgr.Ins.ScrToWorld_X((x * getScreenWidth()) / Config.GAME_W);
    }

    static GetWorldFixedY(y: number): number {
        return WorldInfoMgr.Ins.ScrToWorld_Y((y * getScreenHeight()) / Config.GAME_H);
    }

    /** The camp towards whose side a vector points; 0 along the diagonal between them. */
    static GetDirCamp(dx: number, dy: number): number {
        const side = BattleFunc.CP_LINE.x * dy - BattleFunc.CP_LINE.y * dx;
        return side > 0 ? 1 : side < 0 ? 2 : 0;
    }
}
