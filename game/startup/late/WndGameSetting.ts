import { Event, type CheckBox } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    BattleMgr,
    CheckClickDT,
    Config,
    EVT_SETTINGS,
    EVT_SOUND_SWITCHES,
    GameSettingTmp,
    MsgML2,
    partN,
    SHOW_SERVICE_QQ_SDK_TYPE,
    SOUND_KIND,
    SoundMgr,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { InviteCodeMgr } from '#late';
import type { GameSettingSkin } from '#types';
import { TEXT } from '#texts';

const CARDS = 27;
const SWITCH_DT = 350;
/** Boxes of the second display set, by their bit. */
const EXT = ['hide_others', 'hide_halos', 'hide_card_point', 'hide_hb_point'] as const;

/** The player's settings. What is shown and spared holds from the confirmation on, sound at once. */
export class WndGameSetting extends WndBase<GameSettingSkin> {
    static get Ins(): WndGameSetting {
        return Ins(WndGameSetting);
    }
    static wnd = { id: WND.gameSettings, skin: 'Game_settingSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const settings = GameSettingTmp.Ins;
        for (let n = 1; n <= CARDS; n++) this.onBox(partN(this.curSkin, 'card', n), on => settings.SetCardSS(n, on));
        EXT.forEach((name, bit) => this.onBox(this.curSkin?.[name], on => settings.SetExtSS(bit, on)));
        for (let k = 0; k < 3; k++) this.AddEvtObj(partN(this.curSkin, 'spd', k), () => this.OnChkSpd(k + 1));
        this.onSwitch(this.curSkin?.checkBGM, SOUND_KIND.music);
        this.onSwitch(this.curSkin?.checkSound, SOUND_KIND.effects);
        this.AddEvt('sure', this.OnSubmit);
        this.AddEvt('copy', this.copyData);
    }

    private onBox(box: CheckBox | undefined, set: (on: boolean) => void): void {
        this.AddEvtObj(box, () => set(ui.IsSelected(box)), this, Event.CHANGE);
    }

    private onSwitch(box: CheckBox | undefined, kind: SOUND_KIND): void {
        this.AddEvtObj(
            box,
            () => {
                // Music that is switched off and on at once would stutter.
                if (CheckClickDT(box!, SWITCH_DT)) SoundMgr.Ins.handleSoundSwitch(kind, ui.IsSelected(box));
                else this.showSound();
            },
            this,
            Event.CHANGE,
        );
    }

    override OnInit(): void {
        super.OnInit();
        GameSettingTmp.Ins.Reset();
        for (const id of [ATTR.battleSpeed, ATTR.level]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(Observer, EVT_SETTINGS, this.OnUpdateUI);
        this.listen(Observer, EVT_SOUND_SWITCHES, this.showSound);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            settings = GameSettingTmp.Ins;
        for (let n = 1; n <= CARDS; n++) ui.SetSelected(partN(skin, 'card', n), settings.GetCardSS(n));
        EXT.forEach((name, bit) => ui.SetSelected(skin?.[name], settings.GetExtSS(bit)));
        for (const rate of [2, 3])
            ui.toggleAbleShow(partN(skin, 'spd', rate - 1), BattleMgr.Ins.canSpdRate(rate), () => BattleMgr.Ins.canSpdRate(rate, true));
        this.showSpeed(BattleMgr.Ins.getSpdRate());
        ui.showInLayout(skin?.soundG, Config.OpenBgMusic());
        this.showSound();
        ui.SetStr(skin?.qq_txt, TEXT.supportAddress);
        ui.showInLayout(skin?.sQ_g, SHOW_SERVICE_QQ_SDK_TYPE.includes(Config.CUR_SDK_TYPE));
    }

    private showSound(): void {
        ui.SetSelected(this.curSkin?.checkBGM, !SoundMgr.Ins.chkPauseFlag(SOUND_KIND.music));
        ui.SetSelected(this.curSkin?.checkSound, !SoundMgr.Ins.chkPauseFlag(SOUND_KIND.effects));
    }

    private showSpeed(rate: number): void {
        const chosen = rate === 2 || rate === 3 ? rate - 1 : 0;
        for (let k = 0; k < 3; k++) ui.SetSelected(partN(this.curSkin, 'spd', k), k === chosen);
    }

    private OnChkSpd(rate: number): void {
        const battle = BattleMgr.Ins;
        this.showSpeed(battle.setSpdRate(rate, true) ? rate : battle.getSpdRate());
    }

    private copyData(): void {
        InviteCodeMgr.Ins.copyWithToast(ui.text(TEXT.supportAddress), TEXT.addressCopied);
    }

    private OnSubmit(): void {
        const skin = this.curSkin,
            rate = [1, 2, 3].find(n => ui.IsSelected(partN(skin, 'spd', n - 1))) ?? 1;
        this.SimpleClose();
        GameSettingTmp.Ins.SaveToSer();
        if (BattleMgr.Ins.getSpdRate() !== rate) MsgML2.SetSpdRate(rate).send();
    }
}
