// The files of the sample repositories. null stands for a file that the hub does not show as text.

/** A table as tools write it: long, and the same on every line. */
const table = Array.from({ length: 640 }, (_, at) => {
  const temperature = -40 + at / 8;
  const offset = Math.round(temperature * temperature * 0.011 - temperature * 0.4);
  return `  { .temp = ${(temperature * 100).toFixed(0)}, .offset = ${offset} },`;
}).join('\n');

/**
 * Keys are full paths with slashes, and folders exist only as part of them. An empty string is an
 * empty file, as `test/empty.c`, and must not be taken for null, as `docs/wiring.png` has; a plain
 * check for truth would mix up the two. The readings come to 480,013 characters: a heading of 13
 * and 40,000 lines of 12. Backticks inside the texts need their backslash, or the template would
 * end there. Indentation is part of the text, and recipes in a Makefile need real tabs. Adding a
 * file here also adds four commits to the repository's history.
 */
export const FIRMWARE: Record<string, string | null> = {
  'README.md': `# Gauge firmware

Measures the level of the sea once a minute and sends it home.

## Build

\`\`\`sh
make            # for the current boards
make BOARD=series1 LTO=1
make test
\`\`\`

## Where things are

| Folder | |
|---|---|
| \`src/sensor\` | the sensors and how their readings are corrected |
| \`src/modem\` | the way home |
| \`src/store\` | readings that have not been sent |

> A gauge hangs in salt water for eight years. Please think twice before you use the heap.
`,
  Makefile: `BOARD ?= series2
CFLAGS += -Os -Wall -Wextra -Iinclude

gauge.elf: $(wildcard src/*.c src/*/*.c)
	$(CC) $(CFLAGS) -DBOARD=$(BOARD) $^ -o $@

.PHONY: test
test:
	$(MAKE) -C test
`,
  LICENSE: 'Copyright Tidewater Instruments. All rights reserved.\n',
  'data/readings.csv': `time,level_m\n${'04:12,3.141\n'.repeat(40_000)}`,
  // Texts as people and agents write them, with much that is easily drawn wrongly.
  'docs/README.md': `<!-- This file is written by hand. -->
<h1 align="center">
  <img src="logo.svg" width="80" alt="">
  Tide gauge
</h1>

<p align="center">
  <a href="https://example.com/builds"><img src="https://example.com/build.svg" alt="Build passing"></a>
  <a href="https://example.com/licence"><img src="https://example.com/mit.svg" alt="MIT licence"></a>
</p>

Reads the water level every ten seconds and sends it to
the hub. Without a network it keeps a week of readings, which
[the format][format] makes possible.

- [Getting started](#getting-started)
  - [Wiring](wiring.md)
  - [Settings](./settings.md "All of them")
- [What is new](../CHANGELOG.md)

Getting started
---------------

Connect the gauge&nbsp;and run

    npm install
    npm run gauge -- --port /dev/ttyUSB0

![The gauge on its pole](pole.jpg)

> **Note**
> The sensor needs a minute to warm up.

| Option | Default |
|:--|--:|
| \`port\` | /dev/ttyUSB0 |
| \`every\` | 10 s |

<details>
<summary>Older boards</summary>

Boards before 2021 speak <kbd>9600</kbd> baud.

</details>

[format]: https://example.com/format

## Readings that come twice

The gauge in Kiel sends each reading twice. I traced it to the retry in \`upload.ts\`, see https://example.com/incidents/41.

1. **Stop the second upload.** The retry has to ask first:

   \`\`\`ts title="src/upload.ts"
   if (await hub.has(reading.id)) {
     return 'already there';
   }
   \`\`\`

   Without this the next steps don't hold.

2. **Clean up what is there.** Two ways:
   - by hand, about 40 rows
   - with the script:
     1. \`npm run doubles -- --dry\`
     2. look at the list

       Lines with a star were charted already.
3. Deploy, then watch these:
   - [x] unit tests
   - [ ] the tide chart of Monday
   - [ ] alarms

Points 9 and 10 of your list are still open:

9. The label on the lid
10. The spare battery, which is described like this:

    \`\`\`\`md
    ## Battery
    \`\`\`sh
    gauge battery --swap
    \`\`\`
    \`\`\`\`

Shall I go on with 2 or with 3?

---

# Keep the login page's text

## Why
People lose what they typed when the hub is away.

## Steps
1. Hold the form in one record

   All fields, also the ones that are folded.

2. Write it to the phone
   * after each pause
   * when the app is left
3. Restore it, and test both roads

---
*Risk:* an old draft could come back after a sign-out. Step 2 deletes it then.
`,
  'docs/wiring.png': null,
  'docs/how-a-gauge-finds-the-network-again-after-a-storm-has-torn-down-the-mast.md':
    'It waits, and tries again at the next full hour.\n',
  'src/boot.c': `#include "boot.h"

void boot(void) {
  table_load();
  temp_start();
  temp_wait_first(); /* the level is wrong without it */
  level_start();
}
`,
  'src/clock.c': `#include "clock.h"

/* The crystal is trimmed at 25 degrees; the sea is colder. */
void clock_tick(void) {
  rtc_trim(settings.trim_ppm + drift_at(board_temp()));
}
`,
  'src/modem/attach.c': `#include "modem.h"

int modem_attach(void) {
  for (int tries = 0; tries < 30; tries++) {
    if (modem_ready())
      return modem_send("AT+CGATT=1");
    sleep_ms(1000);
  }
  return MODEM_SILENT;
}
`,
  'src/sensor/compensate.c': `#include "compensate.h"

int32_t compensate(int32_t raw, int16_t temp) {
  const struct point *p = table_at(temp);
  return raw - p->offset;
}
`,
  'src/sensor/table.c': `#include "compensate.h"\n\nconst struct point table[] = {\n${table}\n};\n`,
  'src/store/ring.c': `#include "ring.h"

#define PAGE 256
static sample_t page[PAGE];
static size_t fill;

void ring_add(const sample_t *sample) {
  page[fill++] = *sample;
  if (fill == PAGE || power_low())
    flush();
}
`,
  'test/Makefile': 'all: level clock ring\n',
  'test/empty.c': '',
};

/**
 * A small repository with folders two levels deep, such as `api/alarms`, that hold nothing but
 * files or further folders. The Go sources are indented with tabs, written as they are in the
 * template and as \t in the quoted string. Its four files give the repository 16 commits.
 */
export const API: Record<string, string | null> = {
  'README.md': '# Harbour API\n\nTakes readings, answers charts and rings alarms.\n',
  'go.mod': 'module tidewater.example/harbour\n\ngo 1.24\n',
  'api/alarms/check.go': `package alarms

// Check rings every alarm of the station that its newest reading sets off.
func (s *Service) Check(station string) error {
	reading, err := s.store.Last(station)
	if err != nil {
		return err
	}
	if time.Since(reading.At) > 10*time.Minute {
		return nil
	}
	for _, rule := range s.rules[station] {
		if reading.Level > rule.Above {
			s.ring(rule, reading)
		}
	}
	return nil
}
`,
  'api/stations/distance.go':
    'package stations\n\nfunc (s *Station) DistanceTo(lat, lon float64) float64 {\n\treturn haversine(s.Lat, s.Lon, lat, lon)\n}\n',
};

/**
 * The figure is an SVG and so is kept as text, unlike the PNG of the firmware, which is null. It
 * is a valid but empty drawing. Three files make 12 commits for the manuals.
 */
export const MANUALS: Record<string, string | null> = {
  'README.md': '# Manuals\n\nOne folder a language. Figures are shared.\n',
  'en/mounting.md':
    '# Mounting a gauge\n\n1. Choose a wall that stays dry at low tide.\n2. Drill.\n3. Do not drop the gauge.\n',
  'figures/page-14.svg': '<svg xmlns="http://www.w3.org/2000/svg"/>\n',
};
