"""Finds translations that are out of date because their English text has changed. For this it remembers the digests of
all texts."""
import hashlib
import json

from .check import TermsFile
from .drafts import mark
from .language import ENGLISH, read_languages, terms_file


def _digest(text):
    return hashlib.md5(text.encode()).hexdigest()[:8]


def _read(source):
    """Returns the texts of each text key, by language."""
    terms = {}
    for language in read_languages(source):
        for path in sorted((source / terms_file(language.code, "any")).parent.glob("*.json")):
            for key, text in TermsFile(path).texts.items():
                terms.setdefault(f"{path.stem}/{key}", {})[language.code] = text
    return terms


class Changes:
    """`behind` lists the text keys whose English text has changed, with the languages whose translation hasn't changed
    since."""

    def __init__(self, source, record):
        self._record, self._terms = record, _read(source)
        try:
            before = json.loads(record.read_text())
        except (OSError, ValueError):
            before = {}
        self._known, self._then = before.get("behind", {}), before.get("terms", {})
        self.behind = {term: codes for term, texts in self._terms.items() if (codes := self._behind(term, texts))}

    def _behind(self, term, texts):
        then = self._then.get(term, {})
        if then.get(ENGLISH) in (None, _digest(texts.get(ENGLISH, ""))):
            return []
        return [code for code, text in texts.items() if code != ENGLISH and then.get(code) == _digest(text)]

    def news(self):
        """Yields a message for each of them that has not been reported yet."""
        for term in sorted(self.behind.keys() - self._known.keys()):
            key, codes = term.partition("/")[2], ", ".join(sorted(self.behind[term]))
            yield f'{self._terms[term][ENGLISH].place}: "{key}" has changed, but not its translations: {codes}'

    def mark(self):
        """Marks these translations in the files of their languages, so that translators find them."""
        for term, codes in self.behind.items():
            for code in codes:
                mark(self._terms[term][code].place)

    def remember(self, **more):
        # Texts with outdated translations keep their old digests. So they stay outdated until the translation changes
        # too, or the English text is what it was.
        terms = {term: self._then[term] if term in self.behind else {code: _digest(text) for code, text in texts.items()}
                 for term, texts in self._terms.items()}
        self._record.write_text(json.dumps({**more, "behind": self.behind, "terms": terms}))
