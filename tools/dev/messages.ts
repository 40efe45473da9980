import { basename } from 'node:path';
import { answerNumbers } from '../../game/net/proto';
import { bare, type Node } from '../build/syntax';
import { isMessageFile, namesOf, Sources } from './wire/Sources';
import { WireReader, type Message } from './wire/WireReader';

/** Prints every message and the records that they hold, read from their declarations; words choose messages, records and files. */
export default function main(words: string[]): number {
    const { messages, records } = readMessages(words);
    let owner = '';
    for (const it of messages) {
        if (it.owner !== owner) console.log(`\n${(owner = it.owner)}, type ${it.type}`);
        console.log(lineOf(it));
        if (it.comment) console.log(`         ${it.comment}`);
    }
    if (records.length) console.log('\nRecords');
    for (const [name, fields] of records) console.log(`  ${name}: ${fields.join(', ')}`);
    if (messages.length) return 0;
    console.error(`No message has ${words.join(' or ')} in its name, type or file.`);
    return 1;
}

export interface MessageDeclaration extends Omit<Message, 'type'> {
    /** `MsgShop`, and the number that is its type. */
    owner: string;
    type: number;
    op: number;
    /** As the code calls it; a reply by its sub-op. */
    name: string;
    isRequest: boolean;
    file: string;
    comment: string;
}

function lineOf({ isRequest, op, name, costs, isPush, answers = [], fields }: MessageDeclaration): string {
    const [last, ...before] = answers,
        answer = before.length ? `${before.join(', ')}, at last ${last}` : last,
        notes = [costs && 'payment', isPush && 'also unasked', answer && answer !== op && `answered by ${answer}`]
            .filter(Boolean)
            .join(', '),
        head = [isRequest && name, notes && `(${notes})`].filter(Boolean).join(' ');
    return `  ${isRequest ? '->' : '<-'} ${String(op).padStart(3)} ${head && `${head}: `}${fields.join(', ') || 'nothing'}`;
}

/** The messages that hold one of the words, or all, and the records inside them. */
export function readMessages(words: string[] = []): { messages: MessageDeclaration[]; records: [name: string, fields: string[]][] } {
    const sources = new Sources(),
        reader = new WireReader(sources),
        types = new Map<string, number>(
            bare(sources.findShared('MSG_TYPE')!.node).properties.map((it: Node) => [it.key.name, it.value.value]),
        );
    const found: MessageDeclaration[] = [];
    for (const source of sources.files) {
        const declare = (name: string, at: Node, value: Node) => {
            const message = reader.message(sources.at(value, source)),
                type = message?.type ?? (isMessageFile(source.path) ? basename(source.path, '.ts').slice('Msg'.length) : ''),
                op = message?.op ?? Number(/^reply(\d+)$/.exec(name)?.[1]);
            if (!message || !types.has(type) || !(op >= 0)) return;
            const comment = commentAbove(source.code, at.start);
            found.push({
                ...message,
                owner: `Msg${type}`,
                type: types.get(type)!,
                op,
                name,
                isRequest: !!message.type,
                file: source.path,
                comment,
            });
        };
        for (const statement of source.body) {
            const node = statement.declaration;
            if (node?.type === 'VariableDeclaration') for (const [name, value] of namesOf(node)) declare(name, statement, value);
            if (node?.type === 'ClassDeclaration' && isMessageFile(source.path))
                for (const member of node.body.body) if (member.static && member.value) declare(member.key.name, member, member.value);
        }
    }
    const keyOf = (type: number, op: number) => `${type}/${op}`,
        replies = new Set(found.map(it => !it.isRequest && keyOf(it.type, it.op)));
    for (const it of found.filter(it => it.isRequest)) {
        it.answers ??= answerNumbers(it.type, it.op)
            .filter(op => replies.has(keyOf(it.type, op)))
            .slice(0, 1);
    }
    const has = (text: string) => !words.length || words.some(word => text.toLowerCase().includes(word.toLowerCase())),
        chosen = new Set(found.filter(it => has(`${it.owner} ${it.name} ${it.type}/${it.op} ${it.fields.join(' ')} ${it.file}`)));
    // A request and its answers stand together.
    for (const request of found.filter(it => it.isRequest)) {
        const both = [request, ...found.filter(it => !it.isRequest && it.type === request.type && request.answers!.includes(it.op))];
        if (both.some(it => chosen.has(it))) for (const it of both) chosen.add(it);
    }
    const messages = [...chosen].sort((a, b) => a.type - b.type || a.op - b.op || Number(b.isRequest) - Number(a.isRequest));
    return { messages, records: recordsIn(messages, reader).sort(([a], [b]) => a.localeCompare(b)) };
}

/** The comment that ends where a declaration begins, in one line. */
function commentAbove(code: string, start: number): string {
    const [, text = ''] = /\/\*\*((?:(?!\*\/)[^])*)\*\/\s*$/.exec(code.slice(0, start)) ?? [];
    return text.replace(/\s*\n?\s*\*?\s+/g, ' ').trim();
}

/** The records that messages name, and those inside them. */
function recordsIn(messages: MessageDeclaration[], reader: WireReader): [string, string[]][] {
    const named = (fields: string[]) => fields.flatMap(it => it.match(/\b(?:[A-Z]|d_)\w*/g) ?? []),
        names = new Set(messages.flatMap(it => named(it.fields))),
        records: [string, string[]][] = [];
    for (const name of names) {
        const fields = reader.record(name);
        if (!fields) continue;
        for (const inside of named(fields)) names.add(inside);
        records.push([name, fields]);
    }
    return records;
}
