/** One cast of a skill. @stub battle */
export type SKILL_INFO = object;
