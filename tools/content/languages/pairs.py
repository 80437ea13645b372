"""Reads the Markdown files of a language. They have each English text with its translation below."""
import re

from ..faults import Fault
from ..story.source import Text, numbered_lines
from .language import ENGLISH

PAIR = re.compile(r"([a-z]{2})(?: \((.+?)\))?: *(.+)")
NAME = re.compile(r"\[\w*\]")
# Below this heading are the captions of an episode's choices. Their English texts aren't in the story's script, but in
# content/episodes/.
CHOICES = "## choices"


def _marks(text):
    return sorted(NAME.findall(text)), text.count("*")


class Translations:
    """Finds translations by their English text and its speaker. If one of these changes, the old entry becomes
    stale."""

    def __init__(self, path, code):
        self._path, self._code = path, code
        self._english, self._translations, self._used = {}, {}, set()
        self._last = f"{path}:1"        # the place of the entry that was read last
        entry, is_mine = None, self.reads("")
        for line, place in numbered_lines(path):
            if line.startswith("#"):
                entry, is_mine = None, self.reads(line)
                if line == CHOICES and is_mine:
                    self._last = place
            elif is_mine:
                entry = self._add(PAIR.fullmatch(line), place, entry)

    @staticmethod
    def reads(heading):
        """Says whether this class reads the entries below a heading."""
        return heading != CHOICES

    def _add(self, pair, place, entry):
        """Adds one line, and returns the entry to which the next line belongs."""
        if not pair or pair[1] not in (ENGLISH, self._code) or (entry is None and pair[1] != ENGLISH):
            raise Fault(f'{place}: must read "en: text" or "en (Speaker): text", and the line below it "{self._code}: text"')
        text = Text(pair[3], place)
        if pair[1] == ENGLISH:
            entry = pair[2] or "", text
            self._english.setdefault(entry, text)
        elif entry in self._translations:
            raise Fault(f"{place}: this text is translated twice")
        else:
            self._translations[entry] = text
        return entry

    def _heading(self, speaker, english):
        return f"{ENGLISH} ({speaker}): {english}" if speaker else f"{ENGLISH}: {english}"

    def of(self, english, speaker=""):
        """Returns the translation of a text. Call it in the order of the file. Otherwise the message about a missing
        text names the wrong place."""
        if NAME.fullmatch(english):
            return english
        entry = speaker, english
        if entry not in self._english:
            return self._missing(english, speaker)
        self._used.add(entry)
        self._last = self._english[entry].place
        text = self._translations.get(entry)
        if not text:
            raise Fault(f'{self._last}: "{self._code}" is missing')
        self._last = text.place
        if _marks(text) != _marks(english):
            raise Fault(f"{text.place}: must have the same [Names] and as many *stresses* as the English text")
        return text

    def _missing(self, english, speaker):
        raise Fault(f'{self._last}: "{self._heading(speaker, english)}" is missing below this line, and its "{self._code}: .."')

    def refuse_stale(self):
        stale = [f"{text.place}: stale; this English text no longer exists" for entry, text in self._english.items() if entry not in self._used]
        if stale:
            raise Fault("\n".join(stale))


class Choices(Translations):
    """The translated captions of an episode's choices, at the end of the file."""

    @staticmethod
    def reads(heading):
        return heading == CHOICES


class UpdatingTranslations(Translations):
    """Corrects its file where Translations would report a fault. Missing texts are added in English until somebody
    translates them, and stale entries become notes."""

    def __init__(self, path, code):
        super().__init__(path, code)
        self._new = {}      # by heading and English text: the line below which the entry belongs

    def _missing(self, english, speaker):
        self._new.setdefault((self._heading(speaker, english), english), _line_of(self._last))
        return english

    def refuse_stale(self):
        lines = self._path.read_text(encoding="utf-8").splitlines()
        stale = self._english.keys() - self._used
        for entry in stale:
            for text in filter(None, (self._english[entry], self._translations.get(entry))):
                index = _line_of(text.place) - 1
                lines[index] = f"note: was {lines[index]}"
        for (heading, english), line in reversed(sorted(self._new.items(), key=lambda item: item[1])):
            lines[line:line] = ["", "note: to be translated", heading, f"{self._code}: {english}"]
        if stale or self._new:
            self._path.write_text("\n".join(lines) + "\n", encoding="utf-8")


class UpdatingChoices(UpdatingTranslations, Choices):
    """Does the same for the captions of an episode's choices. If the file lacks their heading, adds it at the end."""

    def __init__(self, path, code):
        super().__init__(path, code)
        if all(line != CHOICES for line, _ in numbered_lines(path)):
            lines = [*path.read_text(encoding="utf-8").splitlines(), "", CHOICES]
            path.write_text("\n".join(lines) + "\n", encoding="utf-8")
            self._last = f"{path}:{len(lines)}"


def _line_of(place):
    return int(place.rpartition(":")[2])
