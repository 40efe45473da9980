import { askPages } from './askPages';
import { checkWords, matcher, windowGroups, type Job } from './play/jobs';
import { playRun } from './play/playRun';
import { QUESTIONS } from './play/questions';

/** Asks the windows of a feature whether they tell the truth. */
export default async function main([name = '', ...words]: string[]): Promise<number> {
    if (name === 'pages') return askPages(words);
    if (!Object.hasOwn(QUESTIONS, name)) {
        console.error(
            `Usage: npm run ask -- <question> [window id | part of a path] ...\n${Object.entries(QUESTIONS)
                .map(([it, { about }]) => `    ${it.padEnd(9)}${about}`)
                .join(
                    '\n',
                )}\n    pages    does each start page reach the sign-in however badly its scripts come? Takes parts of their names`,
        );
        return 2;
    }
    const ids = words.filter(it => /^\d+$/.test(it)).map(Number);
    if (!ids.length) checkWords(words, wanted => !!windowGroups(wanted).length);
    const groups: [string, number[]][] = ids.length ? [['windows', ids]] : windowGroups(matcher(words));
    const jobs: Job[] = groups.map(([group, ids]) => ({
        name: `${group}: ${ids.join(' ')}`,
        options: { second: { role: 'veteran' } },
        run: session => QUESTIONS[name].ask(session, ids),
    }));
    return (await playRun(jobs)).failed ? 1 : 0;
}
