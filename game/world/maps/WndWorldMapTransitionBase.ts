import { clearTimeout, getTimer, setTimeout } from '#engine';
import { EFFECT_POS, Ins, Observer, SIZE_RULE, UIEffect, UIMgr, type WND_REG } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    checkInitFlag,
    DEPTH,
    EVT_MAP_ENTERED,
    NEW_PLAYER_LOADING_CFG,
    NumToChNum,
    ownAttr,
    ResLoadMgr,
    s_map,
    SoundMgr,
    SUB_CODE_RC,
    TRANSITION,
    ui,
    WND,
    WndBase,
    WORLD_MAP_SWITCH_ANI_TIMEOUT,
} from '#game';
import type { MapTransitionSkin } from '#types';
import { TEXT } from '#texts';

/** Milliseconds that the cover lies over the old map at least, and then over the new one. */
const BEFORE_MS = 1000,
    AFTER_MS = 500;

type Parts = Pick<MapTransitionSkin, 'map_name' | 'other_name' | 'chapter'> & Partial<Pick<MapTransitionSkin, 'opening' | 'ani'>>;

/** Covers the scene while the server confirms the entry into a map, and that map loads. The player can't close it. */
export class WndWorldMapTransitionBase<S extends Parts = Parts> extends WndBase<S> {
    static get Ins(): WndWorldMapTransitionBase<any> {
        return Ins(WndWorldMapTransitionBase);
    }
    static wnd: WND_REG = {
        id: WND.mapTransition,
        skin: 'MapTransitionSkin',
        zVal: DEPTH.transition,
        stays: true,
        adapter: SIZE_RULE.stage,
    };

    protected enableAni = true;
    /** The window stays open after the entry. */
    protected isForTest = false;
    private mapId = 0;
    private eType = 0;
    private opnST = 0;
    private isLoaded = false;

    private get isStage(): boolean {
        return s_map.Ins.Query(this.mapId)?.activity_type === ACT_TYPE.stage;
    }

    /** @param eType one of `TRANSITION` */
    openFor(mapId: number, eType: number, isForTest = false): void {
        this.mapId = mapId;
        this.eType = eType;
        this.isForTest = isForTest;
        UIMgr.Ins.OpenWindow((this.constructor as typeof WndWorldMapTransitionBase).wnd.id);
    }

    override OnInit(): void {
        super.OnInit();
        this.opnST = getTimer();
        this.isLoaded = false;
        this.listen(Observer, EVT_MAP_ENTERED, this.onAnswer);
        this.showProgress(0);
        if (this.eType !== TRANSITION.first || !ResLoadMgr.Ins.Load(SUB_CODE_RC, this.onProgress, this)) this.onProgress(1);
        if (!this.enableAni) return;
        ui.PlayTweenG(this.curSkin?.opening);
        this.after(WORLD_MAP_SWITCH_ANI_TIMEOUT, () => {
            UIEffect.AddEffectFront(this.curSkin?.ani, 'ui_guotu', EFFECT_POS.center, 1);
            SoundMgr.Ins.playEffectLimited('guotu_mp3');
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            map = s_map.Ins.Query(this.mapId);
        if (!skin || !map) return;
        // Only the stages are chapters, each with a picture of its name.
        const { isStage } = this,
            index = map.getChapterIndex;
        ui.SetImg(skin.map_name, isStage ? `mn_${String(index).padStart(2, '0')}_png` : '');
        ui.SetText(skin.other_name, isStage ? '' : map.name);
        ui.ShowCtrl(skin.chapter, isStage);
        ui.SetStr(skin.chapter, index ? TEXT.chapter : TEXT.prologue, NumToChNum(index));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        const battle = BattleMgr.Ins;
        // The player has left the server.
        if (!battle.curMapData) return;
        battle.setEnterMapDoneTimer();
        if (this.eType === TRANSITION.first) checkInitFlag();
        // An entry that was refused leaves the team where it was.
        if (ownAttr(ATTR.mainMap) === this.mapId) ui.openFor(WND.offlineIncomeRise);
    }

    /** The skin can't be loaded: the entry goes on without it. */
    override OnUnseen(): void {
        const map = s_map.Ins.Query(this.mapId);
        if (map) BattleMgr.Ins.OnShowReadyForTryEnterMap(map);
    }

    /** @param _progress of the rest of the game, 0 to 1 */
    protected showProgress(_progress: number): void {}

    protected after(ms: number, act: () => void): void {
        const timer = setTimeout(act, this, ms);
        this.untilHidden(() => clearTimeout(timer));
    }

    private onProgress(progress: number): void {
        const map = s_map.Ins.Query(this.mapId);
        if (this.isLoaded || !this.IsSkinShow()) return;
        this.showProgress(Math.min(1, progress));
        this.isLoaded = progress >= 1;
        if (this.isLoaded && map) this.after(NEW_PLAYER_LOADING_CFG.close_delay, () => BattleMgr.Ins.OnShowReadyForTryEnterMap(map));
    }

    private onAnswer(): void {
        this.after(Math.max(0, BEFORE_MS - (getTimer() - this.opnST)), () => {
            BattleMgr.Ins.OnShowReadyForEnterMapRet();
            if (!this.isForTest) this.after(AFTER_MS, this.SimpleClose);
        });
    }
}
