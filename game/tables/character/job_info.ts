import { ATTR, ownAttr, VQComStr } from '#game';
import { TEXT } from '#texts';

/** A job of the player's role. */
export interface JOB_INFO {
    defLookFace: number;
    modelTag: string;
    /** Card type of the job. */
    typeId: number;
    /** 1 male, 2 female */
    sex: number;
    /** Tier of the job, 1 to 5. */
    rcFlag: number;
    jobIdx: number;
}

/** A look id is the job times this, and the face. */
const LOOK_FACES = 100000000;
/** The face that stands for the player's picture on the channel. */
export const SDK_LOOKFACE_ID = 19999999;

/** The figures of the ten jobs, in pairs of a man and a woman. */
const FIGURES = [
    ['swordman_male', 'mage_female'],
    ['archer_male', 'fairy_female'],
    ['guard_male', 'moon_female'],
    ['monk_male', 'fox_female'],
    ['shadow_male', 'rogue_female'],
];

const jobs: JOB_INFO[] = [{ defLookFace: 19000090, modelTag: '', typeId: 0, sex: 1, rcFlag: 0, jobIdx: 0 }];

/** Fills the table of jobs; job 0 stands for every unknown one. */
export function initJobModel(): void {
    for (let i = 1; i <= 10; i++) {
        const female = i % 2 === 0,
            rcFlag = Math.ceil(i / 2);
        jobs[i] = {
            defLookFace: 19000089 + i,
            modelTag: FIGURES[rcFlag - 1][+female],
            typeId: 1000000 + rcFlag * 1000 + +female,
            sex: female ? 2 : 1,
            rcFlag,
            jobIdx: i,
        };
    }
}

/** The job that a look id names: its hundred-millions. */
export function GetJobByLookID(lookId = 0): JOB_INFO {
    return GetJobInfoByJob(GetJobIdxByLookID(lookId));
}

export function GetJobInfoByJob(job: number): JOB_INFO {
    return jobs[job] ?? jobs[0];
}

export function GetJobIdxByLookID(lookId = 0): number {
    return Math.floor(lookId / LOOK_FACES);
}

export function GetJobRCFlagByLookID(lookId = 0): number {
    return GetJobByLookID(lookId).rcFlag;
}

export function GetLookFaceByLookID(lookId = 0): number {
    return lookId % LOOK_FACES;
}

export const GetLookFace = GetLookFaceByLookID;

/** 1 male, 2 female */
export function GetSex(lookId = 0): number {
    return GetJobByLookID(lookId).sex;
}

export function GetSexDesc(lookId: number): string {
    return VQComStr.Ins.Get(GetSex(lookId) === 1 ? TEXT.male : TEXT.female);
}

/** The player's own. */
export function GetSexEx(): number {
    return GetSex(ownAttr(ATTR.look));
}

/** 0 for a card that is no job. */
export function GetDefLookFaceByType(cardType: number): number {
    return jobs.findLast(j => j.typeId === cardType)?.defLookFace ?? 0;
}

/** Faces that belong to no card; there are none. */
export function IsSpecLookFace(_look: number): boolean {
    return false;
}

export function GetJobInfoByCT(cardType: number): JOB_INFO {
    return jobs.find(j => j.jobIdx && j.typeId === cardType) ?? jobs[0];
}

/** @param group 1 to 5 @param sex 1 male, 2 female */
export function GetJobInfoByRC(group: number, sex: number): JOB_INFO | null {
    return jobs.find(j => j.jobIdx && j.rcFlag === group && j.sex === sex) ?? null;
}
