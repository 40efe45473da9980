import { Ins, UIMgr } from '#core';
import { GOAL, MsgML, MsgVX2, s_achieve, SHARE_KIND, ui, USER_DATA, UserDataMgr, WND, WndSpeechBase } from '#game';
import { TEXT } from '#texts';

const START_MS = 500;
/** The kind of prompt that shows no hand on its button. */
const WITHOUT_HAND = 5;

interface Prompt {
    text: number;
    /** The user data that says that it was read. */
    mark?: number;
    onRead?(): void;
}

/** The prompts that other features open. */
export const GUIDE_PROMPT = { guilds: 1, calls: 2, friends: 4, biography: 9, twoTeams: 11, threeTeams: 12 } as const;

const PROMPTS: Record<number, Prompt | undefined> = {
    [GUIDE_PROMPT.guilds]: {
        text: TEXT.guideGuildNeedsFriends,
        mark: USER_DATA.guildsPrompt,
        onRead: () => MsgML.CreateShareReq(SHARE_KIND.guildPrompt).send(),
    },
    [GUIDE_PROMPT.calls]: { text: TEXT.guideSummonGods, mark: USER_DATA.callsPrompt },
    3: { text: TEXT.guideFightOtherPlayers, mark: USER_DATA.rivalsPrompt },
    [GUIDE_PROMPT.friends]: { text: TEXT.guideKeepInTouch, mark: USER_DATA.friendsPrompt },
    5: { text: TEXT.guideRedDots, mark: USER_DATA.dotsPrompt },
    6: { text: TEXT.guideMeltEquipment, mark: USER_DATA.meltingPrompt },
    7: { text: TEXT.guideOfflineGains, mark: USER_DATA.offlinePrompt },
    8: { text: TEXT.guideStrongBoss },
    [GUIDE_PROMPT.biography]: {
        text: TEXT.guideBiography,
        onRead() {
            const goal = s_achieve.Ins.QueryItemByAchieveType(GOAL.biographyRead);
            if (goal) MsgVX2.AskSetAchieveVal(goal.AchieveType, goal.GoalVal).send();
        },
    },
    10: { text: TEXT.guideDailyTasks },
    [GUIDE_PROMPT.twoTeams]: { text: TEXT.guideTwoTeams, mark: USER_DATA.twoTeamsPrompt },
    [GUIDE_PROMPT.threeTeams]: { text: TEXT.guideThreeTeams, mark: USER_DATA.threeTeamsPrompt },
};

/** Explains a feature when the player first comes to it. */
export class WndFamilyGuide extends WndSpeechBase {
    static get Ins(): WndFamilyGuide {
        return Ins(WndFamilyGuide);
    }
    static wnd = { id: WND.guidePrompt, skin: 'GuideTalkSkin', need_black: true };

    private kind = 0;
    private text = '';

    /** @param text in place of the kind's own */
    OpenFor(kind: number, text = ''): void {
        this.kind = kind;
        this.text = text;
        UIMgr.Ins.OpenWindow(WND.guidePrompt);
    }

    /** Opens a prompt that the player hasn't read yet. Returns whether it did. */
    openOnce(kind: number): boolean {
        if (UserDataMgr.Ins.GetData(PROMPTS[kind]!.mark!) === 1) return false;
        this.OpenFor(kind);
        return true;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const prompt = PROMPTS[this.kind];
        ui.ShowCtrl(this.curSkin?.g_guide, this.kind !== WITHOUT_HAND);
        this.speak(ui.text(TEXT.mysteriousStranger), 'q8_bg028_1_png', this.text || (prompt ? ui.text(prompt.text) : ''), START_MS);
    }

    override OnClosed(): void {
        super.OnClosed();
        const prompt = PROMPTS[this.kind];
        prompt?.onRead?.();
        if (prompt?.mark) UserDataMgr.Ins.SetData(prompt.mark, 1);
    }
}
