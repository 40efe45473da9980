/** A guard (s) runs in front of the fighter (t) whom he protects. */
export class SkillRunInfo {
    sCamp = 0;
    sPos = 0;
    tCamp = 0;
    tPos = 0;
}
