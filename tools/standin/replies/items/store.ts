import { ATTR, MsgRoleAttr } from '#game';
import { command } from '../../game/answers';
import { atLogin, forVeteran, ORDER } from '../../game/hooks';
import { addItem, record } from '../../game/items';
import { setAttr } from '../../game/role';

const VETERAN_LEVEL = 120;

atLogin(c => c.send(MsgRoleAttr, 14, c.role.items.map(record)), ORDER.items);

forVeteran(c => setAttr(c, ATTR.level, VETERAN_LEVEL), ORDER.items);

command('item <type> [count]', (c, type, count = 1) => addItem(c, type, count));
command('level <level>', (c, level) => setAttr(c, ATTR.level, level));
