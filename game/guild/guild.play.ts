import { slowLine, type Play, type Plays } from '#play';
import { ATTR, FLAG, GUILD_JOB, ITEM, LIVENESS_DOT, openGuild, ownAttr, ui, VQComAttrMgr, VQGuildMgr, WND } from '#game';
import { askForMembers, JOIN_CONDITION, MsgGuild, RedEnvelopeMgr, VQGuildSkill, type GuildMemberInfo } from '#late';

const guild = () => VQGuildMgr.Ins.GetMyGuildInfo()!;
const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);

/** Another member, once the list has come. */
async function anyMember(p: Play): Promise<GuildMemberInfo> {
    askForMembers();
    return p.until(() => VQGuildMgr.Ins.GetMyGuildMemberArry().find(it => it.job === GUILD_JOB.member));
}

export default {
    samples: {
        [WND.guild]: () => void openGuild(),
        [WND.guildNavigation]: () => void openGuild(),
        [WND.guildHall]: () => void openGuild(2),
        [WND.guildSkills]: { open: () => void openGuild(3), quiet: ['skill\\d'] },
        [WND.guildMemberActions]: { open: async p => ui.openFor(WND.guildMemberActions, await anyMember(p)), spare: ['btnLeader2'] },
        [WND.guildAppointment]: async p => ui.openFor(WND.guildAppointment, await anyMember(p)),
    },
    ways: {
        'a player looks through the guilds, is admitted to one, and leaves it': {
            role: 'novice',
            commands: ['level 60'],
            async play(p) {
                await p.visit('family');
                await p.tap(WND.guidePrompt, 'get_reward');
                await p.row(WND.guildList, 'DataList');
                await p.tap(WND.guildList, 'button_right');
                await p.reads('2/2', WND.guildList);
                await p.tap(WND.guildList, 'button_left');
                await p.reads('1/2', WND.guildList);
                await p.type(WND.guildList, 'EditFamilyName', '滄瀾殿');
                await p.tap(WND.guildList, 'Search');
                const found = await p.row(WND.guildList, 'DataList', it => it.guildName === '滄瀾殿');
                await p.reads('1/1', WND.guildList);
                await p.tap(found.BtnApply);
                await p.reads('等級達到70級');
                await p.tap(WND.guildList, 'check1');
                const free = await p.row(WND.guildList, 'DataList', it => it.joinLimitType === JOIN_CONDITION.free);
                await p.picture('list');
                await p.tap(free.BtnApply);
                await p.confirm();
                await p.gone(WND.guildList);
                await p.visit('family');
                await p.shown(WND.guild);
                await p.command('guildenvelope');
                await p.pauseFights();
                await p.tap(WND.guild, 'Family_map');
                await p.tap(WND.guildMapPanel, 'mapfamily');
                await p.tap(WND.guild, 'Family_stepout');
                await p.tap(WND.guildMemberActions, 'btnLeave');
                await p.confirm();
                await p.whileSlow(() => p.wait(1500));
                p.equal(p.question(), undefined, 'A notice to leave the land that he is being led off');
                await p.gone(WND.guildMapPanel);
                await p.shown(WND.guildList);
                p.equal(VQGuildMgr.Ins.CheckJoinCD(), false, 'Free to join at once');
                await p.command('day 1');
                await p.tap(
                    (await p.row(WND.guildList, 'DataList', it => it.joinLimitType === JOIN_CONDITION.free && it.pos > 4)).BtnApply,
                );
                await p.confirm();
                await p.gone(WND.guildList);
                // The red envelope that the player hasn't sent yet has come with him.
                await p.until(() => RedEnvelopeMgr.Ins.GetMyREInfos().length === 1);
            },
        },
        'a founder admits two players and gives one of them a job': {
            role: 'novice',
            commands: ['level 60', `item ${ITEM.giftMoney} 1000`],
            async play(p) {
                await p.visit('family');
                await p.tap(WND.guidePrompt, 'get_reward');
                await p.tap(WND.guildList, 'CreateFamily');
                await p.type(WND.guildCreation, 'FamilyName', '試劍堂');
                await p.tap(WND.guildCreation, 'condition.check2');
                await p.tap(WND.guildCreation, 'condition.lev_60');
                await p.picture('founding');
                await p.tap(WND.guildCreation, 'BtnCreate');
                await p.confirm();
                await p.reads('試劍堂', WND.guild);
                await p.command('away 1');
                await p.tap(WND.guild, 'FamilyMember_manage');
                await p.tap(WND.guildMembers, 'rbt2');
                const applicant = await p.row(WND.guildMembers, 'DataList');
                p.equal(VQGuildMgr.Ins.GetJoinList().length, 2, 'Applications');
                await p.picture('applications');
                await p.tap(applicant.Affair);
                await p.until(() => guild().memberNum === 2);
                await p.tap(WND.guildMembers, 'rbt1');
                const row = await p.row(WND.guildMembers, 'DataList', it => it.idMember !== ownAttr(ATTR.id));
                await p.tap(row.Affair);
                await p.tap(WND.guildMemberActions, 'btnLeader');
                await p.tap(WND.guildAppointment, 'bt2.choose');
                await p.confirm();
                await p.until(() => VQGuildMgr.Ins.GetJobName(GUILD_JOB.viceLeader).length === 1);
            },
        },
        'the leader renames the guild, writes an announcement and asks a level of those who join': {
            commands: [`item ${ITEM.premiumMoney} 6000`],
            async play(p) {
                openGuild();
                await p.tap(WND.guild, 'BtnChangeName');
                await p.type(WND.rename, 'UserName', '觀星台');
                await p.tap(WND.rename, 'BtnOK');
                await p.confirm();
                await p.reads('觀星台', WND.guild);
                await p.tap(WND.guild, 'Announce');
                await p.type(WND.guildAnnouncement, 'Announce', '<u>今晚</u>集合\n八點打首領');
                await p.type(WND.guildAnnouncement, 'qqqun', '12345');
                await p.tap(WND.guildAnnouncement, 'BtnOK');
                await p.confirm(false);
                await p.command(`attr ${ATTR.vipLevel} 1`);
                await p.reads('今晚', WND.guildAnnouncement);
                slowLine(1000);
                await p.tap(WND.guildAnnouncement, 'BtnOK');
                await p.confirm();
                await p.type(WND.guildAnnouncement, 'qqqun', '123456');
                await p.tap(WND.guildAnnouncement, 'BtnOK');
                await p.confirm();
                // The player opens the announcement again before the last answer, which closes the window, and once more after it.
                await p.close(WND.guildAnnouncement);
                await p.until(() => guild().qq === 12345);
                await p.tap(WND.guild, 'Announce');
                await p.reads('123456', WND.guildAnnouncement);
                await p.reads('今晚', WND.guildAnnouncement);
                await p.gone(WND.guildAnnouncement);
                await p.tap(WND.guild, 'Announce');
                await p.reads('今晚', WND.guildAnnouncement);
                await p.close(WND.guildAnnouncement);
                await p.reads('<u>今晚</u>集合\n八點', WND.guild);
                await p.reads('123456', WND.guild);
                // The present setting arrives after the player's choice, and the new one after the next opening.
                await p.tap(WND.guild, 'Family_set');
                await p.tap(WND.guildJoinSettings, 'condition.check2');
                await p.tap(WND.guildJoinSettings, 'btnOK');
                await p.reads('請選擇入會等級');
                await p.tap(WND.guildJoinSettings, 'condition.lev_70');
                await p.wait(1500);
                await p.tap(WND.guildJoinSettings, 'btnOK');
                await p.tap(WND.guild, 'Family_set');
                await p.shown(WND.guildJoinSettings);
                p.equal(p.part(WND.guildJoinSettings, 'condition.check1').selected, false, 'The old setting');
                await p.until(() => p.part(WND.guildJoinSettings, 'condition.lev_70').selected);
                await p.close(WND.guildJoinSettings);
                await p.tap(WND.guild, 'family_recruit');
                await p.reads('招募訊息已經發出');
            },
        },
        'a member calls for a new leader when the old one stays away, and leads a day later': {
            role: 'novice',
            commands: ['level 60', `attr ${ATTR.vipLevel} 5`],
            async play(p) {
                await p.visit('family');
                await p.tap(WND.guidePrompt, 'get_reward');
                await p.tap((await p.row(WND.guildList, 'DataList', it => it.guildName === '聽雪堂')).BtnApply);
                await p.confirm();
                await p.gone(WND.guildList);
                openGuild();
                await p.tap(WND.guild, 'FamilyMember_manage');
                await p.tap((await p.row(WND.guildMembers, 'DataList', it => it.job === GUILD_JOB.leader)).Affair);
                await p.confirm();
                await p.until(() => guild().nImpeathSucTime > 0);
                await p.picture('impeachment');
                await p.command('day 2');
                await p.until(() => guild().job === GUILD_JOB.leader, 30);
            },
        },
        'two players share a guild: one applies, the other admits him and removes him again, and both see it': {
            second: { role: 'novice', commands: ['level 80'] },
            async play(p) {
                const bob = await p.secondPlayer(),
                    { guildName, memberNum } = guild(),
                    hasReward = () => bob.game.Flag.Get(FLAG.activeSys, LIVENESS_DOT.guildRewards);
                await bob.visit('family');
                await bob.tap(WND.guidePrompt, 'get_reward');
                await bob.tap((await bob.row(WND.guildList, 'DataList', it => it.guildName === guildName)).BtnApply);
                await bob.confirm();
                await bob.tap(WND.guildList, 'CreateFamily');
                await p.until(() => VQGuildMgr.Ins.GetJoinList().length > 0, 60);
                openGuild();
                await p.lit(WND.guild, 'FamilyMember_manage.flag');
                await p.tap(WND.guild, 'FamilyMember_manage');
                await p.tap(WND.guildMembers, 'rbt2');
                await p.tap((await p.row(WND.guildMembers, 'DataList')).Affair);
                await p.until(() => guild().memberNum === memberNum + 1);
                await p.until(() => bob.game.VQGuildMgr.Ins.GetMyGuildInfo()?.guildName === guildName);
                await bob.gone(WND.guildCreation);
                // The player's red dots need the beasts before he looks at them.
                await bob.until(() => bob.game.ui.callInsFn('FamilyBeastMgr', 'GetFBInfo', 1));
                bob.game.openGuild(2);
                await bob.row(WND.guildHall, 'DataList');
                MsgGuild.CreateBuildGuildHall(1).send();
                await bob.reads('雲間<b>人進行了', WND.guildHall, 15);
                bob.game.openGuild();
                await bob.tap(WND.guild, 'Family_battle');
                await bob.tap(WND.guildBattle, 'city2');
                await bob.shown(WND.guildBattlePveDoors);
                await bob.until(hasReward);
                MsgGuild.CreateDelMember(bob.game.ownAttr(ATTR.id)).send();
                await bob.shown(WND.guildList);
                for (const id of [WND.guild, WND.guildBattle, WND.guildBattlePveDoors]) await bob.gone(id);
                await bob.until(() => !hasReward());
                MsgGuild.CreateDelMember(bob.game.ownAttr(ATTR.id)).send();
                await p.reads('對方已離開');
            },
        },
        'a worship raises contribution and activity, a box opens, and a skill rises': {
            async play(p) {
                openGuild(2);
                const devote = held(ITEM.guildContribution),
                    activity = guild().u32TodayActivePoint;
                await p.tap(WND.guildHall, 'worship2.build');
                await p.until(() => held(ITEM.guildContribution) > devote && guild().u32TodayActivePoint > activity);
                await p.reads('虔誠祭拜，貢獻+600', WND.guildHall);
                await p.picture('hall');
                await p.tap(WND.guildHall, 'Box1');
                await p.tap(WND.packagePreview, 'buy');
                await p.until(() => guild().u8ActiveGiftProgress === 1);
                await p.close(WND.drawResult);
                await p.tap(WND.guildNavigation, 'rbt3');
                const power = ownAttr(ATTR.battlePower);
                await p.tap(WND.guildSkills, 'levup');
                await p.until(() => VQGuildSkill.Ins.GetSkillLev(1) === 1 && ownAttr(ATTR.battlePower) > power);
                await p.reads('/100', WND.guildSkills);
                await p.picture('skills');
                await p.tap(WND.guildSkills, 'sum');
                await p.reads('最低技能等級 0', WND.guildSkillAttributes);
            },
        },
    },
} satisfies Plays;
