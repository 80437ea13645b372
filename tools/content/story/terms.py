"""Gathers the texts that a player reads, each with its translations."""
import re
from pathlib import Path

from ..faults import Fault
from .source import Text, numbered_lines

ENGLISH = "en"
ENTRY = re.compile(r"([a-z]{2})(?: \((.+?)\))?: *(.+)")
NAME = re.compile(r"\[\w*\]")
NAMES = {"[PlayerName]": "{[PlayerName]}", "[CatName]": "[CatName]"}
STRESSED = re.compile(r"\*([^*]+)\*")


def _marks(text):
    return sorted(NAME.findall(text)), text.count("*")


def _shown(text):
    if text.count("*") % 2:
        raise Fault(f'{text.place}: a "*" is not closed')
    named = NAME.sub(lambda found: NAMES[Text(found[0], text.place).among(NAMES, "name")], text)
    return STRESSED.sub(r"<color=stress>\1</color>", named)


def _heading(speaker, english):
    return f"{ENGLISH} ({speaker}): {english}" if speaker else f"{ENGLISH}: {english}"


class Translations:
    """One file of translations/. An entry is found by its English text, so it goes stale when that changes."""

    def __init__(self, path, languages):
        self._path, self._languages = path, languages
        self._entries, self._used = {}, set()
        entry = None
        for line, place in numbered_lines(path) if path.is_file() else ():
            if line.startswith("#"):
                continue
            found = ENTRY.fullmatch(line)
            if not found or (entry is None and found[1] != ENGLISH):
                raise Fault(f'{place}: must read "en: text" or "en (Speaker): text", or below it "de: text"')
            language, speaker, text = Text(found[1], place), found[2] or "", Text(found[3], place)
            if language == ENGLISH:
                entry = self._entries.setdefault((speaker, text), {})
            if language.among([ENGLISH, *languages], "language") in entry:
                raise Fault(f"{place}: this is translated twice")
            entry[language] = text

    def of(self, english, speaker):
        entry = self._entries.get((speaker, english))
        if not entry:
            raise Fault(f"{english.place}: not translated; {self._path.parent.name}/{self._path.name} needs "
                        f'"{_heading(speaker, english)}"')
        self._used.add((speaker, english))
        for language in self._languages:
            if language not in entry:
                raise Fault(f'{entry[ENGLISH].place}: "{language}" is missing')
            if _marks(entry[language]) != _marks(english):
                raise Fault(f"{entry[language].place}: has other [Names] or *stresses* than the English")
        return {language: entry[language] for language in self._languages}

    def refuse_stale(self):
        stale = [f"{entry[ENGLISH].place}: stale; the script has no such text"
                 for key, entry in self._entries.items() if key not in self._used]
        if stale:
            raise Fault("\n".join(stale))


class FollowingTranslations(Translations):
    """Rewrites its file where Translations would refuse it: a new text stands in English until it is translated, and a
    stale entry is kept as notes."""

    def __init__(self, path, languages):
        super().__init__(path, languages)
        self._new = {}

    def of(self, english, speaker):
        if (speaker, english) in self._entries:
            return super().of(english, speaker)
        self._new[speaker, english] = None
        return dict.fromkeys(self._languages, english)

    def refuse_stale(self):
        lines = self._path.read_text(encoding="utf-8").splitlines()
        for text in (text for key, entry in self._entries.items() if key not in self._used for text in entry.values()):
            index = int(text.place.rpartition(":")[2]) - 1
            lines[index] = f"note: was {lines[index]}"
        for speaker, english in self._new:
            lines += ["", "note: to be translated", _heading(speaker, english), *(f"{code}: {english}" for code in self._languages)]
        if self._new or self._used != self._entries.keys():
            self._path.write_text("\n".join(lines) + "\n", encoding="utf-8")


class Terms:
    def __init__(self, folder, languages, faults, translations=Translations):
        self._folder, self._faults, self._translations = folder, faults, translations
        self._languages = [language for language in languages if language != ENGLISH]
        self._files, self.table = {}, {}

    def add(self, key, english, speaker=""):
        """Gives back the key."""
        with self._faults:
            texts = {ENGLISH: _shown(english)}
            if english in NAMES:
                texts.update(dict.fromkeys(self._languages, texts[ENGLISH]))
            elif self._languages:
                texts.update({language: _shown(text) for language, text in self._file_of(english).of(english, speaker).items()})
            self.table[key] = texts
        return key

    def refuse_stale(self):
        for file in self._files.values():
            with self._faults:
                file.refuse_stale()

    def _file_of(self, text):
        name = Path(text.place.rpartition(":")[0]).name
        if name not in self._files:
            self._files[name] = self._translations(self._folder / name, self._languages)
        return self._files[name]
