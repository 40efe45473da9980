import { ExpTeamMgr, ownAttr, ATTR, ownName, ui, WND } from '#game';
import type { Plays } from '#play';

/** A team of the player and a friend, until teams can be founded. */
function joinTeam(): void {
    const friend = { uid: 900001040, name: '江南旅人', lev: 127, look_face: 200000001, job_quality: 5 };
    ExpTeamMgr.Ins.hasTeam = () => true;
    ExpTeamMgr.Ins.getTeamMembers = () => [
        { uid: ownAttr(ATTR.id), name: ownName(), lev: ownAttr(ATTR.level), look_face: ownAttr(ATTR.look), job_quality: 5 },
        friend,
    ];
}

const withTeam = (open: () => void) => () => {
    joinTeam();
    open();
};

export default {
    samples: {
        [WND.eliteCopyEntrance]: withTeam(() => ui.openFor(WND.eliteCopyEntrance)),
        [WND.eliteCopy]: withTeam(() => ui.openFor(WND.eliteCopy, 0)),
        [WND.eliteCopyFloor]: withTeam(() => ui.openFor(WND.eliteCopy, 0)),
        [WND.eliteCopyRooms]: { open: withTeam(() => ui.openFor(WND.eliteCopyRooms, 8700000, [8700000], null)), mayBeEmpty: true },
        [WND.eliteCopyRewards]: withTeam(() => ui.openFor(WND.eliteCopyRewards, 8700000)),
        [WND.eliteTeamRank]: withTeam(() => {
            ui.openFor(WND.eliteCopy, 0);
            ui.openFor(WND.eliteTeamRank);
        }),
    },
} satisfies Plays;
