import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { ATTR, ITEM } from '#game';
import { MsgChat } from '#late';
import { answers } from './game/answers';
import { follow, friendsOf, receiveGift, sendGift, shutOut, unfollow } from './game/friends';
import { mailsOf } from './game/mail';
import { divorce, marriageOf, transfer } from './game/marriage';
import { tiesOf } from './game/people';
import { attr } from './game/role';
import { StandIn } from './server';
import { addRole, addVeteran } from './testRoles';

const standIn = new StandIn({ time: () => Date.parse('2027-01-06T12:05:00+08:00'), seed: 1 });
/** The code when a player wants to hear nothing from this one. */
const UNWANTED = 3;
after(() => standIn.close().catch(() => {}));

test('a divorce brings both the experience that was sent and paid for, and a letter to the other one', () => {
    const [ash, bay] = ['ash', 'bay'].map(name => addVeteran(standIn, name)),
        progress = () => [attr(bay, ATTR.level), attr(bay, ITEM.exp)];
    // A marriage is two entries, one for each side, and both must name the other.
    tiesOf(ash, ash.role.id).spouse = bay.role.id;
    tiesOf(ash, bay.role.id).spouse = ash.role.id;
    transfer(ash);
    transfer(ash);
    assert.equal(marriageOf(bay).recvTransferCount, 2);
    // Level and experience are compared together, since a gain can raise the level and leave any
    // remainder. Until the divorce, the two transfers are only counted on bay's side.
    const before = progress();
    divorce(ash);
    assert.equal(marriageOf(bay).recvTransferCount, 0);
    assert.notDeepEqual(progress(), before);
    assert.equal(mailsOf(bay).at(-1)?.title, '婚姻解除');
});

test('whoever has shut out his spouse hears nothing of him, in the channel of the couple either', t => {
    const [gum, ivy] = ['gum', 'ivy'].map(name => addRole(standIn, name)),
        { type, op } = MsgChat.SendMarryMsg,
        answer = t.mock.method(gum, 'send', () => {});
    tiesOf(gum, gum.role.id).spouse = ivy.role.id;
    shutOut(ivy, gum.role.id);
    answers.get(`${type}/${op}`)!.act(gum, 0, gum.role.id, ivy.role.id, '嗨');
    assert.deepEqual(answer.mock.calls.at(-1)?.arguments, [MsgChat, 2, UNWANTED]);
});

test('a gift that waits outlasts its giver’s leave, who is a follower no longer once it is taken', () => {
    const [elm, fir] = ['elm', 'fir'].map(name => addVeteran(standIn, name)),
        isFollower = () => friendsOf(fir).followers.includes(elm.role.id);
    follow(elm, fir.role.id);
    sendGift(elm, fir.role.id);
    // While his gift waits, elm stays in the list of followers. Taking the gift is what removes
    // him.
    unfollow(elm, fir.role.id);
    assert.ok(isFollower());
    assert.ok(receiveGift(fir, elm.role.id));
    assert.ok(!isFollower());
});
