// Long markdown for issues and messages, with everything in it that a screen must be able to show.

export const LONG_ISSUE = `Harbour masters get the alarm for high water **about four minutes after** the gauge has reported it. On a normal day nobody notices. In a storm surge four minutes are two steps of the quay stairs.

## What happens

1. The gauge sends a reading every minute.
2. The reading is in the database within a second.
3. Nothing happens until the next round of \`batch.go\`.
4. All alarms of that round leave together, and the mail server takes its time with 200 of them.

| Harbour | Threshold passed | Alarm sent | Alarm read |
|---|---:|---:|---:|
| Cork | 04:12:31 | 04:16:02 | 04:16:40 |
| Den Helder | 04:13:05 | 04:16:02 | 04:19:11 |
| Sète | 04:13:58 | 04:16:03 | – |

## What we want

> Within ten seconds, and rather twice than never.
> — the harbour master of Cork

- [x] Find out where the time goes
- [ ] Check the rules when a reading arrives
- [ ] Send to phones first, then mail
- [ ] Measure it, and show it on the [status page](https://status.tidewater.example)

\`\`\`go
func (s *Server) receive(r Reading) error {
	if err := s.store.Add(r); err != nil {
		return err
	}
	return s.alarms.Check(r.Station)
}
\`\`\`

The rules of one station take 0.3 ms, so this costs nothing. What about gauges that were offline and send a whole night at once? They must not ring for water that left hours ago.`;

/**
 * Mara's last remark on the issue that has LONG_ISSUE as its text, and it answers that text: the
 * ten-minute limit settles the question about gauges that were offline. Change one and the other
 * may no longer fit. The backticks around code are escaped because a bare one would end the
 * template string.
 */
export const LONG_REPLY = `Alarms are checked on arrival now. In the replay of the January surge they leave after **0.8 s** instead of 214 s.

What I changed:

- \`receive\` checks the rules of the station that has just reported
- readings older than ten minutes are stored and never ring
- the batch stays as a second net and logs whatever only it has found

What is left: mail still goes out one by one. I would move that to a queue, but not before the equinox.`;

/**
 * Text of the issue about stations without a position. It opens with the fence directly after the
 * quote, so the text has no empty first line. Inside the fence the asterisk, brackets and tabs are
 * shown as they are, and the lines are much longer than ordinary prose; the sentence after the
 * closing fence is normal markdown again.
 */
export const TRACE = `\`\`\`
panic: runtime error: invalid memory address or nil pointer dereference
goroutine 4127 [running]:
tidewater.example/harbour/api/stations.(*Station).DistanceTo(0x0, 0x404a1c28f5c28f5c, 0xc01f0a3d70a3d70a)
	/srv/harbour/api/stations/distance.go:41 +0x1c
tidewater.example/harbour/api/stations.Nearest({0xc0004c2000, 0x57, 0x80}, 0x404a1c28f5c28f5c, 0xc01f0a3d70a3d70a)
	/srv/harbour/api/stations/nearest.go:19 +0x8e
\`\`\`

Seen 31 times since Monday, always for the station \`ystad-test-do-not-use\`.`;
