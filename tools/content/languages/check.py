"""Compares the texts of each language with the English ones."""
import json
import re

from ..faults import Fault, suggestion
from ..jsonfile import TEXT, JsonFile
from ..story.source import Text
from .language import ENGLISH, read_languages, terms_file

TERM = re.compile(r'("(?:[^"\\]|\\.)*")\s*:\s*("(?:[^"\\]|\\.)*")')

# Each text must have the same placeholders as the English one. Translators may change their order, and use one several
# times.
PLACEHOLDERS = [re.compile(pattern, re.S) for pattern in (r"\[\[.*?\]\]", r"\[CatName.*?\]", r"\{(?!\d+\|).*?\}")]
TAG = re.compile(r"<(?!br>).*?>", re.S)
FORMS = re.compile(r"\{(\d+)\|(.*?)\}", re.S)
NUMBERS = re.compile(r"\{(\d+)")


class TermsFile(JsonFile):
    """A file with texts by key. `texts` has them with their places."""

    def __init__(self, path):
        super().__init__(path)
        self.check(self.data, dict.fromkeys(self.data, TEXT))
        self.texts = {}
        for found in TERM.finditer(self._text):
            key, text = map(json.loads, found.groups())
            place = f"{path}:{self._text.count(chr(10), 0, found.start()) + 1}"
            if key in self.texts:
                raise Fault(f'{place}: "{key}" is in this file twice')
            self.texts[key] = Text(text, place)


def _marks(text):
    return sorted({mark for pattern in PLACEHOLDERS for mark in pattern.findall(text)}) + sorted(TAG.findall(text))


def _faults_in(text, english, language):
    if _marks(text) != _marks(english):
        yield f'must have the same placeholders and tags as the English text: {" and ".join(_marks(english)) or "none"}'
    for number, forms in FORMS.findall(text):
        if number not in NUMBERS.findall(english):
            yield f"uses {{{number}}}, which the English text doesn't have"
        if (count := forms.count("|") + 1) != language.forms:
            yield f'"{{{number}|{forms}}}" has {count} forms, but {language.name} needs {language.forms}'
    if language.apart and (loose := re.search(f" [{re.escape(language.apart)}]", text)):
        yield f'has a space before "{loose[0][1]}", where the line may break; use a no-break space (U+00A0)'


def _compare(file, english, language):
    """Yields the faults in a language's file, compared with the English file."""
    last = f"{file.path}:1"
    for key, original in english.items():
        text = file.texts.get(key)
        if not text:
            yield f'{text.place if key in file.texts else last}: "{key}" is missing below this line; in English it is "{original}"'
            continue
        last = text.place
        yield from (f'{text.place}: "{key}" {fault}' for fault in _faults_in(text, original, language))
    yield from (f'{text.place}: there is no English text "{key}"{suggestion(key, english)}'
                for key, text in file.texts.items() if key not in english)


def _conflicting_terms(files, made):
    """Yields texts that differ although they have the same key. A key may be in several files, and among the texts that
    the build makes, if the text is the same everywhere."""
    first = {}
    for file in (*made, *files):
        for key, text in file.texts.items():
            if first.setdefault(key, text) != text:
                yield f'{text.place}: "{key}" differs from {first[key].place}'


def _faults(source, made):
    def read(folder, code):
        return {path.stem: TermsFile(path) for path in sorted((folder / terms_file(code, "any")).parent.glob("*.json"))}

    english = read(source, ENGLISH)
    for language in read_languages(source):
        files = read(source, language.code)
        for name in sorted(english.keys() | files.keys()):
            path = source / terms_file(language.code, name)
            if name not in files:
                yield f"{path}: the file is missing; it must translate {english[name].path}"
            elif name not in english:
                yield f"{path}:1: there is no English file {source / terms_file(ENGLISH, name)}"
            else:
                yield from _compare(files[name], english[name].texts, language)
        yield from _conflicting_terms(files.values(), read(made, language.code).values())


def check_terms(source, made):
    """`made` is the folder with the texts that the build makes."""
    if faults := list(_faults(source, made)):
        raise Fault("\n".join(faults))
