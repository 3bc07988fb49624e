// Models are known by ids such as "claude-opus-4-6". People read "Opus 4.6".

// After the version there may be a date, and a remark in brackets. Neither means anything to people.
const CLAUDE = /^claude-([a-z]+)-(\d+)(?:-(\d{1,2}))?(?:-\d{8})?(?:\[.*\])?$/;
const GEMINI = /^gemini-(\d+(?:\.\d+)?)-(pro|flash-lite|flash)(-preview)?(?:-customtools)?$/;
const GEMINI_WITH_EFFORT = /^gemini-(\d+(?:\.\d+)?)-([a-z]+)(?:-(?:low|medium|high|xhigh))?$/;
const WORDS = /^[a-z]+(?:-[a-z]+)*$/;

/** An id of an unknown form stays as it is. */
export function modelName(id: string): string {
  const claude = CLAUDE.exec(id);
  if (claude) {
    const [, family = '', major, minor] = claude;
    return `${capitalised(family)} ${major}${minor ? `.${minor}` : ''}`;
  }
  const gemini = GEMINI.exec(id) ?? GEMINI_WITH_EFFORT.exec(id);
  if (gemini) {
    const [, version, kind = '', preview] = gemini;
    return `Gemini ${version} ${capitalised(kind)}${preview ? ' Preview' : ''}`;
  }
  return WORDS.test(id) ? capitalised(id) : id;
}

/** "Flash-Lite" */
const capitalised = (words: string) => words.replace(/(^|-)[a-z]/g, (start) => start.toUpperCase());
