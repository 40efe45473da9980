import { Event, resources, Timer, Tween } from '#engine';
import { Ins, LOCK_KIND, NetMgr, Observer, ResMgr, SIZE_RULE, UIMgr } from '#core';
import {
    CheckClickDT,
    checkInput,
    EVT_JOB_CONVERTED,
    GetJobInfoByCT,
    GetJobInfoByRC,
    ITEM,
    type JOB_INFO,
    MainCommon,
    MsgNewbie,
    MsgQOLM,
    NEW_PET_TYPE,
    ownName,
    PLATFORM_ACTION,
    RANDOM_NAMES,
    ReconnetMgr,
    SDKProxy,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VqRandomNameData,
    WND,
    WndBase,
    WndNetWait,
} from '#game';
import type { LoadingCreateroleSkin } from '#types';
import { TEXT } from '#texts';

/** Greatest width of a name, in which a Chinese character counts as 2. */
export const MaxUserNameLen = 10;
export const MaxGuildNameLen = 10;

const GIVE_UP = 300000;
const PRESS_DT = 800;
const SLIDE = 30;

/** A new player makes his role here; a player with one may change its job. */
export class WndCreateRole extends WndBase<LoadingCreateroleSkin> {
    static get Ins(): WndCreateRole {
        return Ins(WndCreateRole);
    }
    static wnd = { id: WND.createRole, skin: 'Loading_createroleSkin', adapter: SIZE_RULE.stage };

    /** Job group, 1 to 5. */
    private jobSelected = 1;
    /** 1 male, 2 female */
    private sexSelected = 1;
    /** The player makes a new role, or has just made it. */
    isNewBie = false;
    /** Sends a player who does nothing back to the login. */
    private autoLogout: Timer | null = null;
    /** When this ends, the role is made as it stands. */
    private readonly auto_start_timer = new Timer(1000, 10);
    /** Side from which the next figure comes in. */
    private rate = 1;

    constructor() {
        super();
        this.auto_start_timer.addEventListener(Timer.TICK, this.showCountdown, this);
        this.auto_start_timer.addEventListener(Timer.COMPLETE, this.perCreateRole, this);
    }

    CheckOpen(isNew = false): void {
        this.isNewBie = isNew;
        // Who only wants another name keeps his job.
        const own = GetJobInfoByCT(VQCardInfoMgr.Ins.GetHeroInfo()?.TypeID ?? 0);
        if (!isNew && own.jobIdx) [this.jobSelected, this.sexSelected] = [own.rcFlag, own.sex];
        const endWait = WndNetWait.Ins.watch(),
            // Of the skin's pictures it would come last, and the page stand on the map until then. A newcomer has no map yet, and needn't wait.
            background = isNew ? null : resources.load('night_jpg', 1);
        ResMgr.Ins.getResAsync(
            RANDOM_NAMES,
            async () => {
                await background;
                endWait();
                // The player has gone back to the login.
                if (this !== WndCreateRole.Ins) return;
                VqRandomNameData.Ins.Init_Data();
                UIMgr.Ins.OpenWindow(WND.createRole);
            },
            this,
        );
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('race1', this.onChoice);
        this.AddRbtEvt('sex1', this.onChoice);
        this.AddEvt('random', this.onRandomName);
        this.AddEvt('username', this.stopCountdown, this, Event.FOCUS_IN);
        this.AddEvt('found', this.perCreateRole);
    }

    override OnInit(): void {
        super.OnInit();
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.serverListCame);
        this.listen(Observer, EVT_JOB_CONVERTED, this.SimpleClose);
        // A player who changes his job takes his time, and may leave.
        ui.ShowCtrl(this.curSkin?.close, !this.isNewBie);
        ui.SetStr(this.curSkin?.heading, this.isNewBie ? TEXT.createRole : TEXT.changeJob);
        ui.SetBtnText(this.curSkin?.found, ui.text(this.isNewBie ? TEXT.enterCloudRealm : TEXT.changeJob));
        if (!this.isNewBie) return this.stopCountdown();
        if (!this.autoLogout) {
            this.autoLogout = new Timer(GIVE_UP, 1);
            this.autoLogout.addEventListener(Timer.COMPLETE, this.onGiveUp, this);
        }
        this.autoLogout.reset();
        this.autoLogout.start();
        this.auto_start_timer.reset();
        this.auto_start_timer.start();
        this.showCountdown();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.autoLogout?.reset();
        this.autoLogout = null;
        this.auto_start_timer.reset();
        ResMgr.Ins.unlockFile(LOCK_KIND.RES, RANDOM_NAMES);
        VqRandomNameData.Ins.Clear();
    }

    private onGiveUp(): void {
        NetMgr.Disconnect();
        ReconnetMgr.Ins.OnReconnectErr();
    }

    // Countdown

    private showCountdown(): void {
        const { delay, repeatCount, currentCount, running } = this.auto_start_timer;
        ui.ShowCtrl(this.curSkin?.time, running);
        ui.SetStr(this.curSkin?.time, TEXT.roleCreatedIn, (delay * (repeatCount - currentCount)) / 1000);
    }

    /** The player has begun to choose. */
    private stopCountdown(): void {
        this.auto_start_timer.stop();
        ui.ShowCtrl(this.curSkin?.time, false);
    }

    // Choice

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            attrs = VQComAttrMgr.Ins;
        ui.SetSelectionVal(skin?.race1, this.jobSelected);
        ui.SetSelectionVal(skin?.sex1, this.sexSelected);
        ui.SetVal(skin?.username, ownName() || VqRandomNameData.Ins.GetRandomName(this.sexSelected));
        this.showFigure();
        skin?.AddEffectFront('ani_ctrl', 'kaishi');
        ui.ShowCtrl(skin?.cost_g, !this.isNewBie);
        MainCommon.followAmount(skin?.cost_num, ITEM.jobChangeItem, () =>
            ui.SetText(skin?.cost_num, attrs.QueryAmount(ITEM.jobChangeItem)),
        );
    }

    private showFigure(): void {
        ui.SetImg(this.curSkin?.roleShowed, `race${this.jobSelected}_${this.sexSelected}_png`);
        ui.SetImg(this.curSkin?.racetips, `racetips${this.jobSelected}_png`);
        ui.SetStr(this.curSkin?.way, TEXT.fighterWay + this.jobSelected - 1);
    }

    private onChoice(): void {
        const skin = this.curSkin;
        if (!skin) return;
        this.stopCountdown();
        this.jobSelected = ui.GetSelectionVal(skin.race1);
        this.sexSelected = ui.GetSelectionVal(skin.sex1);
        const figure = skin.roleShowed;
        Tween.removeAll(figure);
        figure.alpha = 0;
        figure.horizontalCenter = SLIDE * this.rate;
        this.showFigure();
        Tween.get(figure).to({ alpha: 1, horizontalCenter: 0 }, 200);
        this.rate = -this.rate;
    }

    private onRandomName(): void {
        this.stopCountdown();
        ui.SetVal(this.curSkin?.username, VqRandomNameData.Ins.GetRandomName(this.sexSelected));
    }

    // Making it

    private get job(): JOB_INFO | null {
        return GetJobInfoByRC(this.jobSelected, this.sexSelected);
    }

    private readonly typed = (): string => ui.GetText(this.curSkin?.username).trim();

    private perCreateRole(): void {
        this.stopCountdown();
        const { job } = this,
            button = this.curSkin?.found;
        if (!button || !CheckClickDT(button, PRESS_DT) || !job) return;
        if (this.typed() === ownName() && VQCardInfoMgr.Ins.GetHeroInfo()?.TypeID === job.typeId)
            return void ui.refuse(TEXT.nameAndJobSame);
        // The player may go on choosing while the name is checked.
        checkInput(this.typed, MaxUserNameLen, this, ok => this.createRole(ok && job === this.job));
    }

    createRole(ok: boolean): void {
        const { job } = this,
            name = this.typed();
        if (!ok || !job) return;
        if (this.isNewBie) MsgNewbie.create(name, this.jobSelected, String(this.sexSelected), NEW_PET_TYPE).send();
        else MsgQOLM.ConvertJobReq(job.jobIdx, name).send();
    }
}
