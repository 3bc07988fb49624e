// What the agents of the company work on. Each template makes many turns that read differently: it is given the place
// of a station and a running number.

export interface Work {
  /**
   * Not unique and no good as a key: "Slow station page on phones" and the title of the autumn
   * release notes are fixed, and a title that names only the sensor is the same for stations with
   * that sensor.
   */
  title: string;
  /**
   * Each template puts the station or the running number in here, so two turns of one template
   * still open differently even where the title is the same.
   */
  ask: string;
  /**
   * Fixed text in each template. It must therefore hold for any station and any number, and name
   * neither.
   */
  thought: string;
  /**
   * Excerpts, not whole files. Where an edit changes one of these files, the excerpt has to
   * contain the edit's `from`.
   */
  reads: { path: string; text: string }[];
  /**
   * A replacement: `from` gives way to `to`. To insert something, `to` repeats `from` and adds to
   * it, as `radio_off()` after `adc_off()` does. `from` keeps the indentation and line breaks of
   * the excerpt. It is absent where the agent only looks, answers or asks before it changes
   * anything. The release notes are the one case that edits a file not among its `reads`.
   */
  edit?: { path: string; from: string; to: string };
  /**
   * In the order in which they ran, which matters where `fails` is set: that run comes first and
   * the one after it succeeds. `fails` is left out for a success, since the type does not admit
   * `false`. The list can be empty, as for the desiccant note and the release notes.
   */
  runs: { command: string; description: string; output: string; fails?: true }[];
  /**
   * Markdown, with tables, lists, quotes and fenced code. A figure that also stands in `ask` or in
   * an output has to be worked out in the same way here, or the answer contradicts its own
   * evidence.
   */
  reply: string;
}

/**
 * What a template may know of a place. The three fields are picked as one, so a sensor stays with
 * its station in all turns.
 */
interface Station {
  /**
   * Shown as it is in sentences. One command turns it into an argument with `toLowerCase()` and
   * `replace(' ', '-')`, which changes the first space only: "Den Helder" becomes `den-helder`,
   * but a name with two spaces would keep the second.
   */
  name: string;
  /**
   * Joined to the running number it makes a serial such as `KIE-11`, which also goes into a
   * command line and a file name, so it should stay free of spaces and slashes.
   */
  code: string;
  /**
   * Lower case and without an article, because it stands in the middle of sentences: "The bubbler
   * in Kiel reports". Several stations share a sensor.
   */
  sensor: string;
}

/**
 * A pure function of its two arguments: it asks neither a clock nor a random source, so the same
 * station and number give the same turn again. `n` arrives from `workOf` as a whole number from 11
 * to 99, and the texts count on that. Remainders keep a figure in its range, as `3 + (n % 9)`
 * stays between 3 and 11, while sums such as `690 + n` rely on the upper bound to remain
 * plausible.
 */
type Template = (station: Station, n: number) => Work;

/**
 * Eleven entries, a number that shares no factor with the step of 5 in `workOf`, so eleven turns
 * in a row visit each station once. With fifteen entries the same step would reach only three of
 * them. Adding, removing or reordering entries also gives existing turn numbers other stations.
 */
const STATIONS: Station[] = [
  { name: 'Aveiro', code: 'AVE', sensor: 'radar gauge' },
  { name: 'Brest', code: 'BRS', sensor: 'pressure gauge' },
  { name: 'Cork', code: 'CRK', sensor: 'float gauge' },
  { name: 'Den Helder', code: 'DHR', sensor: 'radar gauge' },
  { name: 'Helgoland', code: 'HEL', sensor: 'wave buoy' },
  { name: 'Kiel', code: 'KIE', sensor: 'bubbler' },
  { name: 'Leith', code: 'LTH', sensor: 'float gauge' },
  { name: 'Sète', code: 'SET', sensor: 'pressure gauge' },
  { name: 'Tromsø', code: 'TRO', sensor: 'radar gauge' },
  { name: 'Vigo', code: 'VIG', sensor: 'wave buoy' },
  { name: 'Ystad', code: 'YST', sensor: 'bubbler' },
];

/**
 * The figures are bound to what the replies claim. The cold start ends with an error of 0.1 to 0.8
 * mm, so "under a millimetre" holds, and the winter week drifts 0.3 to 0.8 s. In the update over
 * the air, 11 gives a delta of 5000 + 11 * 23 = 5253 bytes; at 2 + 11 % 6 = 7 kB a minute that is
 * 0.75, rounded up to 1 minute. The watchdog address adds `n * 4` to 4096, so its hexadecimal part
 * keeps four digits: 11 gives `102c`. The second test run for the frozen readings counts one test
 * more than the first.
 */
const gauge: Template[] = [
  ({ name, sensor }, n) => ({
    title: `Level is off after a cold start in ${name}`,
    ask: `The ${sensor} in ${name} reports a level ${3 + (n % 9)} mm too high for the first minutes after a cold start. Find out why.`,
    thought: `The offset fades after a few minutes, so it follows the temperature of the board and not the water. The compensation table is loaded before the first temperature sample is there.`,
    reads: [
      {
        path: 'src/sensor/compensate.c',
        text: 'int32_t compensate(int32_t raw, int16_t temp) {\n  const struct point *p = table_at(temp);\n  return raw - p->offset;\n}',
      },
      { path: 'src/boot.c', text: 'void boot(void) {\n  table_load();\n  level_start();\n  temp_start();\n}' },
    ],
    edit: {
      path: 'src/boot.c',
      from: '  level_start();\n  temp_start();',
      to: '  temp_start();\n  temp_wait_first();\n  level_start();',
    },
    runs: [
      {
        command: 'make -C test cold-start',
        description: 'Replay a cold start',
        output: `replaying ${40 + n} samples from -4 °C\nmax error 0.${(n % 8) + 1} mm\nPASS`,
      },
    ],
    reply: `The gauge took its first level **before it knew its own temperature** and compensated for 20 °C.\n\nIt now waits for the first temperature sample, about 80 ms. In the replayed cold start the error stays under a millimetre.`,
  }),
  ({ code }, n) => ({
    title: `Save the last samples when the power goes at ${code}`,
    ask: `${code}-${n} loses its last measurements when the solar panel gives out. Can we flush earlier?`,
    thought:
      'The log writes a page when it is full. With one sample a minute that is over two hours of data in memory.',
    reads: [
      {
        path: 'src/store/ring.c',
        text: '#define PAGE 256\nvoid ring_add(const sample_t *s) {\n  page[fill++] = *s;\n  if (fill == PAGE) flush();\n}',
      },
    ],
    edit: {
      path: 'src/store/ring.c',
      from: '  if (fill == PAGE) flush();',
      to: '  if (fill == PAGE || power_low()) flush();',
    },
    runs: [
      {
        command: 'make test && make size',
        description: 'Run the tests and look at the flash use',
        output: `${212 + (n % 30)} tests, 0 failures\n   text    data     bss\n  ${48000 + n * 12}    1184    9216`,
      },
    ],
    reply: `Samples are now written as soon as the battery falls under 3.4 V:\n\n| | before | now |\n|---|---|---|\n| lost at a power cut | up to 256 samples | at most 1 |\n| flash writes a day | 6 | 6, or 7 in a bad night |`,
  }),
  ({ name }, n) => ({
    title: `Watchdog resets in ${name}`,
    ask: `Look at the watchdog resets that ${name} sent last night, there were ${2 + (n % 5)}.`,
    thought: 'All of them come within a second of the modem attaching. The driver waits for an answer in a busy loop.',
    reads: [
      {
        path: 'src/modem/attach.c',
        text: 'while (!modem_ready()) {\n  /* wait */\n}\nmodem_send("AT+CGATT=1");',
      },
    ],
    runs: [
      {
        command: `python3 tools/resets.py --station ${name.toLowerCase().replace(' ', '-')} --since yesterday`,
        description: 'List last night’s resets',
        output: `02:1${n % 10}:07  watchdog  pc=0x0800${(4096 + n * 4).toString(16)}\n03:40:12  watchdog  pc=0x08004c1e`,
      },
    ],
    reply: `Both resets happen in \`modem_ready()\`: when the network answers slowly, the loop starves the watchdog.\n\n1. The loop should sleep between tries.\n2. After 30 s it should give up and keep the data for the next round.\n\nShall I change both?`,
  }),
  ({ sensor }, n) => ({
    title: `Move the ${sensor} driver to the new bus interface`,
    ask: `The ${sensor} driver still talks to the old bus interface. Move it over, and keep the ${2 + (n % 3)} boards of the first series working.`,
    thought:
      'The old calls are used in two places. The first series has no DMA, so the new interface needs its polling mode there.',
    reads: [
      { path: 'src/bus/bus.h', text: 'int bus_xfer(bus_t *bus, const uint8_t *out, uint8_t *in, size_t len);' },
      { path: 'src/sensor/driver.c', text: 'i2c_start();\ni2c_write(ADDR);\ni2c_read(buf, 6);\ni2c_stop();' },
    ],
    edit: {
      path: 'src/sensor/driver.c',
      from: 'i2c_start();\ni2c_write(ADDR);\ni2c_read(buf, 6);\ni2c_stop();',
      to: 'if (bus_xfer(&sensor_bus, &ADDR, buf, 6) < 0)\n  return SENSOR_BUSY;',
    },
    runs: [
      {
        command: 'make BOARD=series1',
        description: 'Build for the first series',
        output: 'ld: region FLASH overflowed by 212 bytes',
        fails: true,
      },
      {
        command: 'make BOARD=series1 LTO=1',
        description: 'Build it with link-time optimisation',
        output: `FLASH: ${97 + (n % 2)}.4 % used`,
      },
    ],
    reply: `The driver uses \`bus_xfer\` on every board. On the first series this only fits with link-time optimisation: **there is no room for the next feature**. Dropping the old modem driver would free 6 kB.`,
  }),
  ({ name }, n) => ({
    title: `Gauge clock of ${name} runs ahead`,
    ask: `The clock in ${name} gains ${4 + (n % 8)} seconds a day. The readings end up in the wrong minute.`,
    thought: 'The crystal is trimmed at 25 °C and the cabinet is much colder. The trim should follow the temperature.',
    reads: [{ path: 'src/clock.c', text: 'rtc_trim(settings.trim_ppm);' }],
    edit: {
      path: 'src/clock.c',
      from: 'rtc_trim(settings.trim_ppm);',
      to: 'rtc_trim(settings.trim_ppm + drift_at(board_temp()));',
    },
    runs: [
      {
        command: 'make test-clock',
        description: 'Simulate a week in winter',
        output: `drift after 7 days: 0.${3 + (n % 6)} s`,
      },
    ],
    reply: `The trim follows the temperature of the board. A simulated winter week ends less than a second off; the network time corrects the rest once a day.`,
  }),
  ({ name }, n) => ({
    title: `Measure what the radio draws in ${name}`,
    ask: `The battery in ${name} lasts ${3 + (n % 5)} weeks instead of twelve. Is it the radio?`,
    thought: 'The gauge should sleep at 40 µA. The log of the power monitor shows where it does not.',
    reads: [{ path: 'src/power.c', text: 'void sleep(void) {\n  adc_off();\n  cpu_stop();\n}' }],
    edit: { path: 'src/power.c', from: '  adc_off();', to: '  adc_off();\n  radio_off();' },
    runs: [
      {
        command: 'python3 tools/power.py --hours 24 --table',
        description: 'Read a day of the power monitor',
        output: [
          'time    state     current',
          ...Array.from({ length: 144 }, (_, at) => {
            // Each step is ten minutes, so 144 of them fill the 24 hours that the command asks
            // for. The remainder gives the tens of the minutes and the last zero is fixed: 13
            // becomes `02:10`, and the last step, 143, becomes `23:50`.
            const time = `${String(Math.floor(at / 6)).padStart(2, '0')}:${at % 6}0`;
            // The radio sends at the full hour, in 24 of the 144 rows. `sending ` has a trailing
            // space to be as wide as `sleeping`. Sending draws 182 to 201 mA and sleeping 11 to
            // 13, plus a decimal. For the number 11, step 6 gives 182 + 66 % 20 = 188 and 18 % 10
            // = 8, so `188.8 mA` at 01:00; step 13 gives `11.9 mA` at 02:10. The sleeping rows
            // have to stay near 11 to 13 mA because the reply quotes that current.
            return `${time}   ${at % 6 === 0 ? 'sending ' : 'sleeping'}  ${at % 6 === 0 ? 182 + ((at * n) % 20) : 11 + ((at + n) % 3)}.${(at * 3) % 10} mA`;
          }),
        ].join('\n'),
      },
    ],
    reply: `Yes. It draws **${11 + (n % 3)} mA while it sleeps**, and nearly all of that is the radio: nobody switches it off after sending.\n\nWith the fix the sleeping current is 0.04 mA. That gives ${name} about ${13 + (n % 4)} weeks on one charge, a little less in frost.`,
  }),
  ({ code, sensor }, n) => ({
    title: `Readings of ${code} freeze at high tide`,
    ask: `At high tide the ${sensor} ${code}-${n} shows the same value for an hour. The water does move.`,
    thought:
      'A frozen value at the top of the range looks like a number that is cut off. The level is kept in 16 bits.',
    reads: [{ path: 'src/level.h', text: '/* Tenths of a millimetre. */\ntypedef uint16_t level_t;' }],
    edit: { path: 'src/level.h', from: 'typedef uint16_t level_t;', to: 'typedef uint32_t level_t;' },
    runs: [
      {
        command: 'make test',
        description: 'Run the tests',
        output: `FAIL test_record_size: expected 12, got 16\n${205 + (n % 20)} tests, 1 failure`,
        fails: true,
      },
      {
        command: 'make test RECORD=2',
        description: 'Run them with the new record',
        output: `${206 + (n % 20)} tests, 0 failures`,
      },
    ],
    reply: `6.5535 m is the most that 16 bits hold in tenths of a millimetre, and ${code} sees higher tides than that.\n\nLevels have 32 bits now. **The record in flash grows by four bytes**, so I gave it a new version; old records can still be read.`,
  }),
  ({ name }, n) => ({
    title: `Update ${name} over the air`,
    ask: `Can we send the new firmware to ${name} without a boat trip? The link does ${2 + (n % 6)} kB a minute.`,
    thought:
      'The image has 100 kB. A difference to the running version is much smaller, and the boot loader can apply one.',
    reads: [{ path: 'boot/apply.c', text: 'int apply_patch(flash_t *to, const flash_t *from, stream_t *patch);' }],
    runs: [
      {
        command: 'tools/delta build/4.1.bin build/4.2.bin',
        description: 'Compute the difference of the two versions',
        output: `full   98 304 bytes\ndelta   ${5000 + n * 23} bytes`,
      },
    ],
    reply: `Yes, in about ${Math.ceil((5 + n * 0.023) / (2 + (n % 6)))} minutes: only the difference has to go, ${5000 + n * 23} bytes instead of 98,304.\n\nIf the link breaks, the gauge keeps the part that it has. If the new version does not start, it goes back to the old one by itself.`,
  }),
  ({ sensor }, n) => ({
    title: `Filter waves out of the ${sensor}`,
    ask: `Ferries make the level of the ${sensor} jump by ${8 + (n % 7)} cm. We want the tide, not the ferry.`,
    thought:
      'A mean over a minute smears the wave. A median ignores it, as long as the wave is shorter than half the window.',
    reads: [
      {
        path: 'src/filter.c',
        text: 'level_t smooth(const level_t *window, int count) {\n  return mean(window, count);\n}',
      },
    ],
    edit: { path: 'src/filter.c', from: 'return mean(window, count);', to: 'return median(window, count);' },
    runs: [
      {
        command: 'tools/replay ferry-night.csv',
        description: 'Replay a night with ferries',
        output: `mean    largest jump ${8 + (n % 7)}.2 cm\nmedian  largest jump 0.${4 + (n % 5)} cm`,
      },
    ],
    reply: `The gauge takes the **median** of a minute now. In a replayed night with ${4 + (n % 6)} ferries the largest jump falls from ${8 + (n % 7)} cm to half a centimetre, and the tide itself is not delayed.`,
  }),
];

/**
 * The alarm's rise is 10, 15, 20 or 25 cm. It always has two digits, so putting it behind `0.`
 * turns it into metres: 11 gives 25 cm and `Rise: 0.25`. A rise of 5 would read as half a metre.
 * The slow page takes 690 + n ms after the change, at most 789, which keeps "under a second" true.
 * In the map edit `'${theme}'` stands in single quotes on purpose: it is text for the edited file,
 * and backticks here would make TypeScript look for a variable of that name.
 */
const dashboard: Template[] = [
  ({ name }, n) => ({
    title: `Tide chart of ${name} jumps`,
    ask: `The tide chart of ${name} jumps when new data comes in. It should slide.`,
    thought: 'The chart gets a new key for every answer, so it is mounted again instead of updated.',
    reads: [
      {
        path: 'web/src/charts/tide-chart.tsx',
        text: 'export function TideChart({ series }: Props) {\n  return <Plot key={series.updatedAt} data={series.points} />;\n}',
      },
    ],
    edit: {
      path: 'web/src/charts/tide-chart.tsx',
      from: '<Plot key={series.updatedAt} data={series.points} />',
      to: '<Plot data={series.points} moveMs={240} />',
    },
    runs: [
      {
        command: 'npm test -- charts',
        description: 'Run the chart tests',
        output: `PASS src/charts/tide-chart.test.tsx\nTests: ${11 + (n % 6)} passed`,
      },
    ],
    reply: `The chart keeps its place now and moves the new hours in over 240 ms. People who asked for less motion see it change at once.`,
  }),
  ({ code, name }, n) => ({
    title: `Alarm for fast rising water in ${name}`,
    ask: `Harbour masters want an alarm for ${name} when the water rises more than ${10 + (n % 4) * 5} cm in half an hour.`,
    thought:
      'Alarms know thresholds but no rates. The series is already at one-minute steps, so a window of thirty points is enough.',
    reads: [
      { path: 'api/alarms/rule.go', text: 'type Rule struct {\n\tStation string\n\tAbove   float64\n}' },
      {
        path: 'api/alarms/check.go',
        text: 'func (r Rule) Check(s Series) bool {\n\treturn s.Last() > r.Above\n}',
      },
    ],
    edit: {
      path: 'api/alarms/rule.go',
      from: '\tAbove   float64\n',
      to: '\tAbove   float64\n\t// Rise is the most that the level may rise within Window, in metres.\n\tRise   float64\n\tWindow time.Duration\n',
    },
    runs: [
      {
        command: 'go test ./alarms/...',
        description: 'Run the alarm tests',
        output: `--- FAIL: TestRise/${code} (0.00s)\n    check_test.go:${40 + n}: got false, want true\nFAIL`,
        fails: true,
      },
      { command: 'go test ./alarms/...', description: 'Run them again', output: 'ok  \tharbour/api/alarms\t0.214s' },
    ],
    reply: `\`Rule\` has a **rise** beside its threshold:\n\n\`\`\`go\nRule{Station: "${code}", Rise: 0.${10 + (n % 4) * 5}, Window: 30 * time.Minute}\n\`\`\`\n\nGaps in the series do not count as a rise; my first version got that wrong and a test caught it.`,
  }),
  ({ name }, n) => ({
    title: `Slow station page on phones`,
    ask: `Someone in ${name} says the page takes ${4 + (n % 7)} seconds on a phone. What is it doing?`,
    thought: 'The station page asks for a whole year of readings to draw a week.',
    reads: [
      {
        path: 'web/src/stations/use-readings.ts',
        text: 'const from = startOfYear(now);\nreturn useQuery(readings(station, from, now));',
      },
    ],
    edit: { path: 'web/src/stations/use-readings.ts', from: 'startOfYear(now)', to: 'subDays(now, 8)' },
    runs: [
      {
        command: 'node scripts/measure.mjs /stations --slow-4g',
        description: 'Measure on a slow network',
        output: `before  ${4100 + n * 9} ms  2.${n % 10} MB\nafter    ${690 + n} ms  61 kB`,
      },
    ],
    reply: `It loaded a year to show a week. The page now asks for eight days and the rest when someone scrolls back: **under a second** on the same network.`,
  }),
  ({ name }, n) => ({
    title: `Export ${name}’s year as a spreadsheet`,
    ask: `The port authority wants last year’s levels as a spreadsheet, one row every ${5 + (n % 3) * 5} minutes. Is there an export?`,
    thought:
      'There is a JSON export for our own tools. A CSV can stream from the same query, so that a year does not sit in memory.',
    reads: [{ path: 'api/export/handler.go', text: 'func JSON(w http.ResponseWriter, r *http.Request) {' }],
    edit: {
      path: 'api/export/handler.go',
      from: 'func JSON(',
      to: '// CSV writes row by row: a year of readings is too much to hold.\nfunc CSV(w http.ResponseWriter, r *http.Request) {\n\tout := csv.NewWriter(w)\n\tdefer out.Flush()\n\teach(r, func(at time.Time, level float64) { out.Write(row(at, level)) })\n}\n\nfunc JSON(',
    },
    runs: [
      {
        command: 'curl -s localhost:8080/export/leith.csv?year=last | head -4',
        description: 'Look at the first rows',
        output: `time,level_m\n2024-01-01T00:00Z,2.${n}\n2024-01-01T00:10Z,2.${n + 1}\n2024-01-01T00:20Z,2.${n + 3}`,
      },
    ],
    reply: `There is now: \`/export/<station>.csv?year=last\`. Times are in UTC and levels in metres above chart datum, as in their last report.`,
  }),
  ({ name }, n) => ({
    title: `Dark mode washes out the map of ${name}`,
    ask: `On the bridge at night the map of ${name} is far too bright. Can it follow the dark theme?`,
    thought:
      'The tiles are pictures, so they need a second set. The depth colours must stay distinguishable for people who see red and green alike.',
    reads: [{ path: 'web/src/map/tiles.ts', text: 'export const tiles = (z: number) => `/tiles/day/${z}`;' }],
    edit: { path: 'web/src/map/tiles.ts', from: 'day', to: '${theme}' },
    runs: [
      {
        command: 'npm run contrast -- map',
        description: 'Check the contrast of the depth colours',
        output: `12 pairs, lowest ${3 + (n % 2)}.2 : 1`,
      },
    ],
    reply: `The map has a night set of tiles, in deep blues without white. I kept the order of the depth colours, so nobody has to learn the map again.`,
  }),
  ({ name }, n) => ({
    title: `Times on the page of ${name} are an hour off`,
    ask: `Since Sunday the high tide of ${name} is shown an hour early. Clocks changed, I suppose.`,
    thought: 'The table is computed in UTC and shown with the offset of the day on which the page was opened.',
    reads: [{ path: 'web/src/tides/table.ts', text: 'const offset = new Date().getTimezoneOffset();' }],
    edit: {
      path: 'web/src/tides/table.ts',
      from: 'const offset = new Date().getTimezoneOffset();',
      to: 'const offset = offsetOf(station.timeZone, tide.at);',
    },
    runs: [
      { command: 'npm test -- tides', description: 'Run the tide tests', output: `Tests: ${21 + (n % 8)} passed` },
    ],
    reply: `Each tide is now shown in the time that holds **at that moment in ${name}**. Before, one offset counted for the whole table, so every change of the clocks broke a week.`,
  }),
  ({ code }, n) => ({
    title: `Somebody muted all alarms of ${code}`,
    ask: `${code} was silent for ${2 + (n % 9)} days because somebody muted it. How do we keep that from happening?`,
    thought: 'Muting has no end and nobody sees it. An end by default and a line on the page would do.',
    reads: [{ path: 'api/alarms/mute.go', text: 'func Mute(station string) error' }],
    edit: {
      path: 'api/alarms/mute.go',
      from: 'func Mute(station string) error',
      to: 'func Mute(station string, until time.Time, by User) error',
    },
    runs: [
      {
        command: 'go vet ./... && go test ./...',
        description: 'Check everything',
        output: `ok  \tharbour/api/alarms\t0.${n}s\nok  \tharbour/api/stations\t0.1${n % 10}s`,
      },
    ],
    reply: `Muting asks for how long now, twelve hours at most. While ${code} is muted, its page says **who did it and until when**, with a key to end it.\n\nThose that are muted for ever today would end tonight. Is that all right?`,
  }),
];

/**
 * The calibration prints eleven points from 0 % to 100 %. The remainder by 9 keeps errors between
 * 0.0 and 0.8 mm, below the 1.0 mm in `limits.toml`, so the verdict "passes" holds; a larger
 * divisor could break it. For the number 11 the first two are 77 % 9 = 5, so 0.5 mm, and 80 % 9 =
 * 8, so 0.8 mm. `toFixed(1)` keeps a zero as `0.0`. The rig's step, 5 to 16, is the same
 * expression in title and request, and the count of wrong certificates the same in output and
 * reply: 25 for the number 11.
 */
const bench: Template[] = [
  ({ sensor, code }, n) => ({
    title: `Calibrate ${code}-${n}`,
    ask: `Run ${code}-${n} of the ${sensor} series through the calibration and tell me whether it passes.`,
    thought: 'The certificate needs eleven points up and eleven down, and the hysteresis between them.',
    reads: [{ path: 'calbench/limits.toml', text: '[level]\nlinearity_mm = 1.0\nhysteresis_mm = 0.5' }],
    runs: [
      {
        command: `python -m calbench run --serial ${code}-${n} --points 11`,
        description: 'Calibrate the sensor',
        output: Array.from(
          { length: 11 },
          (_, at) => `${at * 10} %   ${(((n * 7 + at * 3) % 9) / 10).toFixed(1)} mm`,
        ).join('\n'),
      },
    ],
    reply: `${code}-${n} **passes**: the largest error is 0.${5 + (n % 4)} mm at ${30 + (n % 5) * 10} %, the hysteresis 0.2 mm. The certificate is in \`out/${code}-${n}.pdf\`.`,
  }),
  (_station, n) => ({
    title: `The rig stops at step ${5 + (n % 12)}`,
    ask: `The rig stopped at step ${5 + (n % 12)} again and nobody was there. Can it go on by itself?`,
    thought:
      'The pump controller answers "busy" for a moment after a valve moves. The runner takes any answer but "ok" for a fault.',
    reads: [
      {
        path: 'calbench/pump.py',
        text: 'def move(self, level):\n    answer = self.port.ask(f"L{level}")\n    if answer != "ok":\n        raise RigFault(answer)',
      },
    ],
    edit: {
      path: 'calbench/pump.py',
      from: '    answer = self.port.ask(f"L{level}")',
      to: '    answer = self.port.ask_until_free(f"L{level}", seconds=20)',
    },
    runs: [
      {
        command: 'pytest -q tests/test_pump.py',
        description: 'Run the pump tests',
        output: `${18 + (n % 9)} passed in 1.${n % 10}2s`,
      },
    ],
    reply: `It waits up to 20 s for a busy pump and only then calls it a fault. A real fault still stops the rig with the valves closed.`,
  }),
  ({ sensor }, n) => ({
    title: `Certificates name the wrong ${sensor} standard`,
    ask: `${2 + (n % 4)} customers sent their certificates back: they cite the withdrawn edition of the standard.`,
    thought: 'The edition is written into the template. It should come from the procedure that was run.',
    reads: [{ path: 'calbench/templates/certificate.html', text: '<p>Calibrated according to edition 2011</p>' }],
    edit: { path: 'calbench/templates/certificate.html', from: 'edition 2011', to: 'edition {{ procedure.edition }}' },
    runs: [
      {
        command: 'python -m calbench certificates --since 2025-01 --wrong-edition',
        description: 'Find the others',
        output: `${14 + (n % 20)} certificates`,
      },
    ],
    reply: `New certificates name the edition of their procedure. **${14 + (n % 20)} others** went out with the wrong one this year; the list is in \`out/reissue.csv\`. Shall I make the corrected ones?`,
  }),
];

/**
 * The duplicates are counted by one expression in output and reply: 1200 + 11 * 31 = 1541 for the
 * number 11. That command puts the station in double quotes because a name may contain a space.
 * The compressed day goes through `String` to get bare digits, as `wc -c` prints them: 31110077
 * for 11, and below 32 million up to 99. In the queue benchmark the wait afterwards is 0.2 to 0.8
 * s, so the reply may say "under a second".
 */
const relay: Template[] = [
  ({ name }, n) => ({
    title: `Duplicate readings from ${name}`,
    ask: `${name} sends everything twice since the update. The duplicates have to go, and I want to know where they come from.`,
    thought:
      'The station repeats a batch when the acknowledgement is late. The relay used to drop repeats by batch number, which now starts at 0 after each restart.',
    reads: [{ path: 'relay/src/dedupe.rs', text: 'if seen.contains(&batch.number) {\n    return Ok(Ack::Repeat);\n}' }],
    edit: {
      path: 'relay/src/dedupe.rs',
      from: 'seen.contains(&batch.number)',
      to: 'seen.contains(&(batch.boot, batch.number))',
    },
    runs: [
      {
        command: 'cargo test dedupe',
        description: 'Run the tests of the filter',
        output: `running ${6 + (n % 5)} tests\ntest dedupe::repeats_after_restart ... ok\ntest result: ok.`,
      },
      {
        command: `relayctl duplicates --station "${name}" --remove --dry-run`,
        description: 'Count the duplicates',
        output: `${1200 + n * 31} duplicate readings in 4 days, none of them differ`,
      },
    ],
    reply: `A batch is now known by **restart and number**. The ${1200 + n * 31} duplicates are identical, so removing them loses nothing; I have not removed them yet.`,
  }),
  ({ code }, n) => ({
    title: `Cost of keeping raw waveforms of ${code}`,
    ask: `What would it cost us to keep the raw waveforms of ${code} for ${2 + (n % 4)} years?`,
    thought: 'A waveform is 4 kB, one a second. Compression of neighbouring waveforms should do well.',
    reads: [{ path: 'docs/storage.md', text: 'Waveforms are kept for 30 days, levels for ever.' }],
    runs: [
      {
        command: `relayctl sample ${code} --hours 24 | zstd -19 --long | wc -c`,
        description: 'Compress one day of waveforms',
        output: String(31_000_000 + n * 10_007),
      },
    ],
    reply: `About **${31 + (n % 3)} MB a day** after compression, so ${11 + (n % 3)} GB a year for one station. For all 86 stations that is roughly 1 TB a year.\n\n- Cold storage: €4 a month\n- Ordinary storage: €21 a month`,
  }),
  ({ name }, n) => ({
    title: `Relay falls behind when ${name} reconnects`,
    ask: `After an outage ${name} sends ${20 + (n % 30)} hours of data at once and everyone else waits. Fix the queue.`,
    thought: 'There is one queue for all stations. A fair queue takes one batch of each in turn.',
    reads: [{ path: 'relay/src/queue.rs', text: 'pub struct Queue {\n    batches: VecDeque<Batch>,\n}' }],
    edit: {
      path: 'relay/src/queue.rs',
      from: '    batches: VecDeque<Batch>,',
      to: '    /// One line for each station, served in turn.\n    lines: IndexMap<StationId, VecDeque<Batch>>,',
    },
    runs: [
      {
        command: 'cargo bench --bench queue',
        description: 'Measure the wait of the others',
        output: `wait of other stations   before 41 s   after 0.${2 + (n % 7)} s`,
      },
    ],
    reply: `Each station has a line of its own and they take turns. While one catches up, the others wait **under a second** instead of 41.`,
  }),
];

/**
 * The chapter number, 2 to 10, occurs in the request, in the path that is read and in the path
 * that is edited. All three have to agree: 11 gives chapter 4 throughout. The same goes for the
 * firmware version in the request, the edit and the reply, where 11 gives 4.1. In the desiccant
 * note the empty lines of the quotation carry a `>` too, since a bare empty line would end the
 * quote in Markdown; the closing remark uses just that to stand outside it.
 */
const manuals: Template[] = [
  ({ sensor }, n) => ({
    title: `New connector in the ${sensor} manual`,
    ask: `Chapter ${2 + (n % 9)} of the ${sensor} manual still shows the old connector. Please bring it up to date.`,
    thought:
      'The M12 connector replaced the round one with the third hardware revision. Both are in the field, so the manual has to name both.',
    reads: [
      {
        path: `manuals/chapter-${2 + (n % 9)}.md`,
        text: 'Push the round plug in until it clicks.\n\n![The connector](img/plug.png)',
      },
    ],
    edit: {
      path: `manuals/chapter-${2 + (n % 9)}.md`,
      from: 'Push the round plug in until it clicks.',
      to: 'Turn the M12 plug until the marks meet, then tighten the ring by hand.\nGauges made before 2023 have a round plug: push it in until it clicks.',
    },
    runs: [
      {
        command: 'make -C manuals check',
        description: 'Check links and pictures',
        output: `${140 + n} links, 0 broken\n${38 + (n % 9)} pictures, 0 missing`,
      },
    ],
    reply: `The chapter shows the M12 connector and keeps one sentence for older gauges. The drawing comes from the hardware team’s latest file.`,
  }),
  ({ name }, n) => ({
    title: `Desiccant note for ${name}`,
    ask: `Write a short note for ${name}: how they change the desiccant themselves. They have ${1 + (n % 3)} people and no workshop.`,
    thought: 'It must work with one tool and no training. The seal is the part that goes wrong.',
    reads: [
      {
        path: 'manuals/service/desiccant.md',
        text: 'Remove the rear plate (torque 1.2 Nm) and exchange the cartridge.',
      },
    ],
    runs: [],
    reply: `> **Changing the drying cartridge**\n>\n> 1. Switch the gauge off.\n> 2. Open the four screws at the back.\n> 3. Swap the blue cartridge for the new one within five minutes.\n> 4. Wipe the seal. A single hair lets water in.\n> 5. Close the screws crosswise.\n\nFive steps, one screwdriver. I left the torque out: hand-tight is right.`,
  }),
  (_station, n) => ({
    title: 'Release notes for the autumn firmware',
    ask: `Write the release notes for firmware 4.${n % 10}. Readers are harbour technicians, not developers.`,
    thought: 'The commits since the last release are mostly internal. Three changes matter to someone at a quay.',
    reads: [
      {
        path: 'CHANGES.md',
        text: '- boot: wait for first temperature sample\n- ring: flush on low power\n- modem: give up after 30 s',
      },
    ],
    edit: {
      path: 'manuals/releases.md',
      from: '# Releases\n',
      to: `# Releases\n\n## 4.${n % 10}\n\nRight from the first minute, also in frost.\nNo gaps after a night without power.\n`,
    },
    runs: [],
    reply: `## What is new in 4.${n % 10}\n\n- The level is right **from the first minute**, also in frost.\n- A night without power leaves no gap in your data.\n- A gauge without a network tries again every ten minutes.\n\nUpdating takes four minutes. The gauge keeps measuring meanwhile.`,
  }),
];

/**
 * The spelling counts twice. Each name is a key of `FIELDS`, and its length shifts the choice of
 * station in `workOf`, so renaming a field can move its turns to other places.
 */
export type Field = 'gauge' | 'dashboard' | 'bench' | 'relay' | 'manuals';

/**
 * `Record` makes the compiler ask for a list for each `Field`, so a new field cannot be forgotten
 * here. The shorthand ties the names of the constants to those of the fields. It has to stand
 * below the five lists, because a `const` cannot be read before its own line has run.
 */
const FIELDS: Record<Field, Template[]> = { gauge, dashboard, bench, relay, manuals };

/** The turn number `n` of a field's work. Neighbouring numbers differ in their subject and their station. */
export function workOf(field: Field, n: number): Work {
  // For a string outside `Field` that got past the compiler this is normally undefined, and
  // reading its length on the next line throws a TypeError before the check below is reached.
  const templates = FIELDS[field];
  // Goes through the list in order and starts again at its end: for `gauge` with nine templates,
  // turn 10 uses the second. Neighbouring turns differ in subject only while a list has at least
  // two templates. Adding one changes what later turn numbers give.
  const template = templates[n % templates.length];
  // Steps by five through the stations, from a start set by the length of the field's name.
  // `gauge` begins at 5, Kiel, then goes to 10, Ystad, then to 15 % 11 = 4, Helgoland; `dashboard`
  // begins at 9, Vigo. `gauge`, `bench` and `relay` have five letters each and so share the
  // station at the same number. Since nine templates and eleven stations have no common factor, a
  // pair of subject and place in `gauge` returns only after 99 turns; in a field with three
  // templates after 33.
  const station = STATIONS[(n * 5 + field.length) % STATIONS.length];
  // Whole numbers from 0 up find both entries. -1 gives the index -1, and 0.5 an index between two
  // entries; neither exists, so the turn fails here rather than inside a template. An empty list
  // ends here as well, because the remainder by zero is NaN.
  if (!template || !station) throw new Error('There is no such work.');
  // Spreads the running number over 11 to 99, so it has two digits wherever a template prints it.
  // Turns 0, 1 and 2 get 11, 28 and 45; turn 6 gets 11 + 102 % 89 = 24. 17 and 89 share no factor,
  // so 89 turns in a row get different numbers. This matters when a template and station meet
  // again: turns 0 and 99 of `gauge` are both the cold start in Kiel, but with 11 and 11 + 1683 %
  // 89 = 92. Templates rely on both bounds, so widening the range means checking their figures.
  return template(station, 11 + ((n * 17) % 89));
}
