import { hold, type Play, type Plays } from '#play';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    BsnsSerInfoMgr,
    FLAG,
    Flag,
    FORM_TYPE,
    GMPkFormationMgr,
    GUILD_DOT,
    ITEM,
    openGuild,
    s_activity_instance,
    ui,
    VQActivityMapMgr,
    WND,
    type BaseList,
} from '#game';
import { CONTEND_DOT, CONTEND_FIGHT, FamilyContendMgr, MsgGuild, s_guild_contend } from '#late';

const mgr = () => FamilyContendMgr.Ins;
const STRONG = `attr ${ATTR.battlePower} 90000000`;

async function evening(p: Play): Promise<void> {
    while (BsnsSerInfoMgr.Ins.OpenDay < 4) await p.command('day');
    if (!s_activity_instance.Ins.isInTime(ACT_TYPE.contendFort)) await p.command('time 2030');
    // The idle chest has filled meanwhile, and says so.
    await p.wait(5000);
    if (p.question()) await p.close(WND.confirm);
    mgr().queryGuildBattleInfo();
    mgr().queryGuildBattleFort();
    await p.until(() =>
        mgr()
            .getFortInfo()
            .some(it => it.user.idUser),
    );
}

/** Shows a battle to its end, and leaves its result. */
export async function finishBattle(p: Play, result: number = WND.battleResult): Promise<void> {
    await p.shown(result, '', 240);
    await p.wait(500);
    await p.tap(result, p.isShown(result, 'award') ? 'award' : 'exit');
}

const team = () => GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.guildContend)?.gmArr ?? [];
const forts = () => mgr().getFortInfo();
const own = () => mgr().getFortBySelf()?.nFortId;

export default {
    samples: {
        [WND.guildContend]: {
            open: async p => {
                await evening(p);
                ui.openFor(WND.guildContend);
            },
            // The best of the evening; whether the player has seen the forts.
            mayDiffer: ['name1', 'name2', 'name3', 'jgyl_flag'],
        },
        [WND.guildContendChallenge]: async p => {
            await evening(p);
            ui.openFor(WND.guildContendChallenge, CONTEND_FIGHT.holder, forts().find(it => it.user.idUser)!.nFortId);
        },
        [WND.guildContendOwnFort]: async p => {
            await evening(p);
            // The window closes when somebody else holds the fort.
            ui.openFor(WND.guildContendOwnFort, forts().find(it => !it.user.idUser)!.nFortId);
        },
        [WND.guildContendBoxes]: { open: () => ui.openFor(WND.guildContendBoxes), mayBeEmpty: true },
        [WND.guildContendLog]: async p => {
            await evening(p);
            ui.openFor(WND.guildContendLog);
        },
        [WND.guildContendForts]: async p => {
            await evening(p);
            ui.openFor(WND.guildContendForts);
        },
        [WND.guildContendRank]: () => ui.openFor(WND.guildContendRank, 2),
    },
    ways: {
        'stages open forts, of which one is taken from its guardian and one from its holder; at night a box is opened': {
            commands: ['day 3', 'time 1200'],
            async play(p) {
                await p.pauseFights();
                // The idle chest is full.
                await p.confirm();
                await p.command(STRONG);
                openGuild();
                await p.tap(WND.guild, 'Family_pk');
                await p.until(() => Flag.Get(FLAG.familyContend, CONTEND_DOT.stage));
                await p.picture('ladder');
                for (let stage = 1; stage <= 2; stage++) {
                    await p.tap(WND.guildContend, 'fight');
                    if (stage === 1) await p.picture('stage');
                    await p.tap(WND.guildContendChallenge, 'fight');
                    await finishBattle(p);
                    await p.shown(WND.guildContend);
                    p.equal(VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.contendLadder)?.nPhase, 9199999 + stage);
                }
                await p.reads('已通過第2關', WND.guildContend);
                await p.command('contend 8', 'time 2001');
                await p.until(() => forts().some(it => it.user.idUser));
                await p.close(WND.guildContend);
                ui.openFor(WND.guildContend);
                await p.picture('forts');

                const isHeld = ({ id }: { id: number }) => !!mgr().getFortInfoById(id)?.user.idUser,
                    open = () => s_guild_contend.Ins.all.filter(it => it.frontId < mgr().getCurMapId());
                const free = open().find(it => !isHeld(it))!.id;
                await p.tap(WND.guildContend, `yaosai${free}`);
                await p.tap(WND.guildContendChallenge, 'fight');
                await finishBattle(p);
                await p.until(() => own() === free);

                const isFoe = ({ id }: { id: number }) => {
                        const user = mgr().getFortInfoById(id)?.user;
                        return !!user?.idUser && user.idGuild !== mgr().getGuildGroup()!.guilds[0].idGuild;
                    },
                    held = open().find(isFoe)!.id;
                await p.tap(WND.guildContend, `yaosai${held}`);
                await p.picture('holder');
                await p.tap(WND.guildContendChallenge, 'fight');
                await p.reads('冷卻時間尚未結束');
                if (!p.isShown(WND.guildContendChallenge)) throw new Error('The refusal has closed the window');
                await p.tap(WND.guildContendChallenge, 'qc');
                await p.confirm();
                await p.gone(WND.guildContendChallenge, 'tzlq');
                await p.tap(WND.guildContendChallenge, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20);
                await finishBattle(p);
                await p.until(() => own() === held);
                await p.tap(WND.guildContend, 'rz');
                await p.picture('log');
                await p.close(WND.guildContendLog);

                // Leaves nothing else to do in the guild, so that its dot goes out.
                for (let box = 1; box <= 3; box++) MsgGuild.CreateGetActiveGiftReq(box).send();
                await p.wait(500);
                await hold(p, ITEM.guildContribution, 0);
                await p.until(() => !Flag.Get(FLAG.guild, GUILD_DOT.city));
                await p.command('time 2201');
                await p.until(() => Flag.Get(FLAG.familyContend, CONTEND_DOT.box));
                await p.until(() => Flag.Get(FLAG.guild, GUILD_DOT.city));
                await p.tap(WND.guildContend, 'bx');
                await p.tap((await p.row(WND.guildContendBoxes, 'list', it => !it.idUser)).item2);
                await p.close(WND.drawResult);
                await p.until(() => !Flag.Get(FLAG.guild, GUILD_DOT.city));
                await p.picture('boxes');
            },
        },
        'the contend has a team of its own, which stays': {
            commands: ['day 3', 'time 1200'],
            async play(p) {
                const before = team().length;
                await p.pauseFights();
                // The idle chest is full.
                await p.confirm();
                openGuild();
                await p.tap(WND.guild, 'Family_pk');
                await p.tap(WND.guildContend, 'wdbz');
                await p.until(() => team().length > before);
                const placed = team().length;
                await p.tap(await p.row(WND.guildContendFormation, 'gm_component.list1'));
                await p.tap(WND.guildContendFormation, 'bt_btl');
                await p.reads('陣容已儲存');
                await p.until(() => team().length === placed - 1);
            },
            async afterReload(p) {
                ui.openFor(WND.guildContendFormation);
                await p.reads('6/7', WND.guildContendFormation);
            },
        },
        'one leader takes the fort of another, who sees it go': {
            commands: ['day 3', 'time 1200'],
            second: { role: 'veteran' },
            async play(p) {
                const bob = await p.secondPlayer(),
                    fortOf = (player: Play) => player.game.ui.callInsFn('FamilyContendMgr', 'getFortBySelf')?.nFortId;
                await p.command('time 2001');
                Flag.NotifyUpdate(FLAG.familyContend);
                await p.wait(2000);
                p.equal(Flag.Get(FLAG.familyContend, CONTEND_DOT.forts), 0, 'Dot while no fort is open to the player');
                for (const [player, power] of [
                    [bob, 9000000],
                    [p, 90000000],
                ] as const) {
                    await player.pauseFights();
                    await player.command(`attr ${ATTR.battlePower} ${power}`, 'contend 8');
                }
                await p.until(() => Flag.Get(FLAG.familyContend, CONTEND_DOT.forts));
                for (const player of [bob, p]) {
                    // The idle chest has filled meanwhile, and says so.
                    if (player.question()) await player.close(WND.confirm);
                    player.game.openGuild();
                    await player.tap(WND.guild, 'Family_pk');
                }
                await p.until(() => forts().some(it => it.user.idUser));
                const free = s_guild_contend.Ins.all.find(
                    it => it.frontId < mgr().getCurMapId() && !mgr().getFortInfoById(it.id)?.user.idUser,
                )!.id;
                for (const player of [bob, p]) {
                    await player.tap(WND.guildContend, `yaosai${free}`);
                    await player.picture(`fort for ${player.account}`);
                    await player.tap(WND.guildContendChallenge, 'fight');
                    await finishBattle(player);
                    await player.until(() => fortOf(player) === free);
                    if (player === bob) await bob.tap(WND.guildContend, `yaosai${free}`);
                }
                await bob.until(() => !fortOf(bob));
                await bob.gone(WND.guildContendOwnFort);
                await bob.tap(WND.guildContend, 'rz');
                await bob.tap(WND.guildContendLog, 'pk2');
                await bob.reads('雲間<b>人', WND.guildContendLog);
                await bob.picture('lost fort');
                // The player's guild never held the fort that the other one took first.
                await p.tap(WND.guildContend, 'rz');
                await p.tap(WND.guildContendLog, 'pk2');
                await p.wait(1000);
                const foes = mgr().getBattleInfo(1),
                    rows = p.part<BaseList>(WND.guildContendLog, 'list').GetDataLen();
                p.equal(foes.length - rows, foes.filter(it => !it.defender.idUser).length, 'Attacks on nobody that are left out');
                p.equal(rows < foes.length, true, 'Attacks on nobody');
            },
        },
    },
} satisfies Plays;
