"""Reads the MIDI files that abc2midi writes, and makes them sound as if people played them."""
import operator
import random

from ..faults import Fault

NOTE_OFF, NOTE_ON, CONTROL, PROGRAM, PRESSURE, META = 0x80, 0x90, 0xB0, 0xC0, 0xD0, 0xFF
END_OF_TRACK, SET_TEMPO = b"\xff\x2f", b"\xff\x51"
EXPRESSION = 11
DRUM_CHANNEL = 9
DELAY, LEAD_DELAY = (0, .012), (.008, .018)   # in seconds
SUSTAINED = {*range(40, 44), 48, 49, *range(56, 62), *range(64, 80)}   # program numbers of strings and wind instruments


def _read_number(data, at):
    value = 0
    while True:
        value = value << 7 | data[at] & 0x7F
        at += 1
        if data[at - 1] < 0x80:
            return value, at


def _packed(value):
    out = [value & 0x7F]
    while value := value >> 7:
        out.insert(0, value & 0x7F | 0x80)
    return bytes(out)


def read_midi(data):
    """Returns the events of all voices as (tick, message), one voice after the other."""
    events, at = [], 14
    while at < len(data):
        end = at + 8 + int.from_bytes(data[at + 4:at + 8], "big")
        at, tick, status = at + 8, 0, 0
        while at < end:
            delta, at = _read_number(data, at)
            tick += delta
            if data[at] >= 0x80:
                status, at = data[at], at + 1
            start = at
            if status == META:
                size, at = _read_number(data, at + 1)
                at += size
            else:
                at += 1 if status & 0xF0 in (PROGRAM, PRESSURE) else 2
            events.append((tick, bytes([status]) + data[start:at]))
    return events


def write_midi(events, quarter):
    """Writes one track from (tick, message) pairs. A quarter note lasts `quarter` ticks."""
    body, now = bytearray(), 0
    whole_ticks = [(max(0, round(tick)), message) for tick, message in events]
    for tick, message in sorted(whole_ticks, key=operator.itemgetter(0)):
        body += _packed(tick - now) + message
        now = tick
    body += b"\0" + END_OF_TRACK + b"\0"
    head = b"MThd" + bytes([0, 0, 0, 6, 0, 0, 0, 1]) + quarter.to_bytes(2, "big")
    return head + b"MTrk" + len(body).to_bytes(4, "big") + body


class Performance:
    """Plays a tune as people would: off-beats come late (swing), high notes are louder than low ones, no two notes are
    quite the same, and long notes of strings and wind instruments swell.

    With `band`, the notes don't start exactly on time, and the first voice, which leads, comes a little later than the
    others.
    """

    def __init__(self, data, swing, seed, band):
        self._quarter = int.from_bytes(data[12:14], "big")
        self._swing = swing
        self._band = band
        self._chance = random.Random(seed)
        self._tempo, self._beats = 500000, 0
        self._played, self._sounding, self._programs, self._middle = [], {}, {}, {}
        for tick, message in read_midi(data):
            self._hear(tick, message)

    def midi(self):
        return write_midi(self._played, self._quarter)

    def seconds(self):
        """Returns how long the written beats last, without the ringing after them."""
        return self._beats * self._tempo / 1e6

    def _hear(self, tick, message):
        kind, channel = message[0] & 0xF0, message[0] & 15
        if message[:2] == END_OF_TRACK:
            self._beats = max(self._beats, tick // self._quarter)
        elif kind == NOTE_ON and message[2]:
            self._sounding[channel, message[1]] = self._swung(tick), message[2]
        elif kind in (NOTE_OFF, NOTE_ON):
            self._play(channel, message[1], self._swung(tick))
        else:
            if kind == PROGRAM:
                self._programs[channel] = message[1]
            if message[:2] == SET_TEMPO:
                self._tempo = int.from_bytes(message[3:], "big")
            self._played.append((tick, message))

    def _swung(self, tick):
        beat, part = divmod(tick / self._quarter, 1)
        late = part * 2 * self._swing if part < .5 else self._swing + (part * 2 - 1) * (1 - self._swing)
        return (beat + late) * self._quarter

    def _play(self, channel, key, end):
        if (channel, key) not in self._sounding:
            raise Fault(f"note {key} ends without having started; perhaps the letter of one drum is the pitch of another")
        start, force = self._sounding.pop((channel, key))
        if self._band:
            start += self._chance.uniform(*(LEAD_DELAY if channel == 0 else DELAY)) * 1e6 / self._tempo * self._quarter
        if channel != DRUM_CHANNEL:
            height = key - self._middle.get(channel, key)
            self._middle[channel] = key - height * .9
            force += max(-8, min(8, round(height * .8)))
        force = min(127, max(1, force + self._chance.randint(-5, 5)))
        self._played += [(start, bytes([NOTE_ON | channel, key, force])), (end, bytes([NOTE_OFF | channel, key, 0]))]
        if self._programs.get(channel) in SUSTAINED:
            swell = (100, 120, 92) if end - start > self._quarter else (110,)
            self._played += [(start + (end - start) * part - 1, bytes([CONTROL | channel, EXPRESSION, value]))
                             for part, value in zip((0, .4, .9), swell)]
