import { Ins, UIMgr } from '#core';
import { BIOGRAPHY_PROMPT_READ, MsgML, MsgVX2, s_achieve, ui, UserDataMgr, VQComStr, WND, WndSpeechBase } from '#game';
import { TEXT } from '#texts';

const START_MS = 500;
const SHARE_GUILD = 9;
/** The kind that shows no hand on its button. */
const WITHOUT_HAND = 5;

interface Prompt {
    text: number;
    /** The user data that says that it was read. */
    mark?: number;
    onRead?(): void;
}

const PROMPTS: Record<number, Prompt | undefined> = {
    1: { text: TEXT.guideGuildNeedsFriends, mark: 44, onRead: () => MsgML.CreateShareReq(SHARE_GUILD).send() },
    2: { text: TEXT.guideSummonGods, mark: 41 },
    3: { text: TEXT.guideFightOtherPlayers, mark: 42 },
    4: { text: TEXT.guideKeepInTouch, mark: 43 },
    5: { text: TEXT.guideRedDots, mark: 45 },
    6: { text: TEXT.guideMeltEquipment, mark: 46 },
    7: { text: TEXT.guideOfflineGains, mark: 47 },
    8: { text: TEXT.guideStrongBoss },
    9: {
        text: TEXT.guideBiography,
        onRead() {
            const goal = s_achieve.Ins.QueryItemByAchieveType(BIOGRAPHY_PROMPT_READ);
            if (goal) MsgVX2.AskSetAchieveVal(goal.AchieveType, goal.GoalVal).send();
        },
    },
    10: { text: TEXT.guideDailyTasks },
    11: { text: TEXT.guideTwoTeams, mark: 20006 },
    12: { text: TEXT.guideThreeTeams, mark: 20008 },
};

/** Explains a feature when the player first comes to it. Its callers check whether it was read. */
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

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const prompt = PROMPTS[this.kind];
        ui.ShowCtrl(this.curSkin?.g_guide, this.kind !== WITHOUT_HAND);
        this.speak(
            VQComStr.Ins.Get(TEXT.mysteriousStranger),
            'q8_bg028_1_png',
            this.text || (prompt ? VQComStr.Ins.Get(prompt.text) : ''),
            START_MS,
        );
    }

    override OnClosed(): void {
        super.OnClosed();
        const prompt = PROMPTS[this.kind];
        prompt?.onRead?.();
        if (prompt?.mark) UserDataMgr.Ins.SetData(prompt.mark, 1);
    }
}
