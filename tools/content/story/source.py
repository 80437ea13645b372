"""Reads the format of the script's files: headings, fields and lines. Each of them knows its place."""
import re
from dataclasses import dataclass, field

from ..faults import Fault, suggestion, text_of

HEADING = re.compile(r"(#{1,3}) +(.*)")
FIELD = re.compile(r"([a-z]+)(?: (\d+))?: *(.*)")
SPOKEN = re.compile(r"([A-Z][^(:]*?) \((.*?)\)(?: to ([^(:]+?)(?: \((.*?)\))?)?: *(.*)")


class Text(str):
    """A piece of the script, with its place: "file:line"."""

    def __new__(cls, words, place):
        text = super().__new__(cls, words)
        text.place = place
        return text

    def number(self):
        if not self.isdecimal():
            raise Fault(f'{self.place}: "{self}" must be a whole number')
        return int(self)

    def listed(self):
        return [Text(word.strip(), self.place) for word in self.split(",")]

    def among(self, known, what):
        if self not in known:
            raise Fault(f'{self.place}: unknown {what} "{self}"{suggestion(self, list(known))}')
        return self


@dataclass
class Spoken:
    """A line such as "Olivia (happy) to Lucas (worried): ..". The listener and the listener's mood may be empty."""
    speaker: Text
    mood: Text
    listener: Text
    listener_mood: Text
    text: Text


@dataclass
class Stage:
    """A line that begins with ">". In "> think zzz", the verb is "think" and the rest is "zzz"."""
    verb: Text
    rest: Text


@dataclass
class Field:
    name: Text
    number: str
    value: Text


@dataclass
class Section:
    """A heading with everything below it. "## task maya-hair" has the kind "task" and the name "maya-hair"."""
    kind: Text
    name: Text
    fields: list = field(default_factory=list)
    lines: list = field(default_factory=list)
    parts: list = field(default_factory=list)

    @property
    def place(self):
        return self.kind.place

    def all(self, name):
        return [entry.value for entry in self.fields if entry.name == name]

    def optional(self, name):
        values = self.all(name)
        if len(values) > 1:
            raise Fault(f'{values[1].place}: "{name}" is given twice')
        return values[0] if values else None

    def one(self, name):
        value = self.optional(name)
        if not value:
            raise Fault(f'{self.place}: "{name}" is missing')
        return value

    def exactly(self, count, name):
        values = self.all(name)
        if len(values) != count:
            raise Fault(f'{self.place}: needs {count} lines "{name}"')
        return values

    def allow(self, *fields, lines=False, parts=()):
        for entry in self.fields:
            entry.name.among(fields, "field")
        for part in self.parts:
            part.kind.among(parts, "heading")
        if self.lines and not lines:
            first = self.lines[0]
            raise Fault(f"{(first.verb if isinstance(first, Stage) else first.text).place}: this line must be in a scene")


def _add_line(section, line, place):
    def texts(words):
        return [Text(word or "", place) for word in words]

    if line.startswith(">"):
        section.lines.append(Stage(*texts(line[1:].strip().partition(" ")[::2])))
    elif found := SPOKEN.fullmatch(line):
        section.lines.append(Spoken(*texts(found.groups())))
    elif found := FIELD.fullmatch(line):
        section.fields.append(Field(*texts(found.groups())))
    else:
        raise Fault(f'{place}: must read like "field: value", "Speaker (mood): text", "Speaker (mood) to Listener (mood): text" or "> stage line"')


def numbered_lines(path):
    """Yields the lines of a file with their places, without blank lines and notes."""
    if not path.is_file():
        raise Fault(f"{path}: the file is missing")
    for number, line in enumerate(text_of(path).splitlines(), 1):
        if line.strip() and not line.startswith("note:"):
            yield line.strip(), f"{path}:{number}"


def read_sections(path):
    """Returns the section of the file's first heading. All other sections are its parts, or parts of those."""
    above = []
    for line, place in numbered_lines(path):
        heading = HEADING.fullmatch(line)
        depth = len(heading[1]) if heading else 0
        if (depth == 1) == bool(above) or depth > len(above) + 1:
            raise Fault(f'{place}: a file must begin with its only "#" heading, and "###" must be below "##"')
        if not heading:
            _add_line(above[-1], line, place)
            continue
        section = Section(*(Text(word, place) for word in heading[2].partition(" ")[::2]))
        del above[depth - 1:]
        if above:
            above[-1].parts.append(section)
        above.append(section)
    if not above:
        raise Fault(f"{path}:1: the file is empty")
    return above[0]
