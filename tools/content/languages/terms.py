"""Collects the texts that the build makes from other sources, such as the story, with their translations."""
from .language import ENGLISH, read_translations, terms_files
from .pairs import Translations


class Terms:
    def __init__(self, source, faults, translations=Translations):
        self._faults, self._translations = faults, translations
        self._languages, self._files = read_translations(source), {}
        self._texts = {code: {} for code in (ENGLISH, *(language.code for language in self._languages))}

    def add(self, key, english, file, speaker=""):
        """Adds a text in all languages, and returns its key. `file` is the Markdown file with the translations, in the
        folder of each language. Add texts in the order of that file. Otherwise the message about a missing text names
        the wrong place."""
        with self._faults:
            self._texts[ENGLISH][key] = self.shown(english)
        for language in self._languages:
            with self._faults:
                self._texts[language.code][key] = self.shown(self._open(language, file).of(english, speaker))
        return key

    def files(self, name):
        # If there are mistakes outside the translations, some texts may not have been added. Their translations aren't
        # stale.
        for file in self._files.values() if self._faults.are_all_in("languages") else ():
            with self._faults:
                file.refuse_stale()
        return terms_files(name, self._texts)

    @staticmethod
    def shown(text):
        """Returns the text in the form that the game reads."""
        return text

    def _open(self, language, file):
        path = language.folder / file
        if path not in self._files:
            self._files[path] = self._translations(path, language.code)
        return self._files[path]
