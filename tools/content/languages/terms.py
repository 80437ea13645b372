"""The terms that the build makes: English texts of the sources with the translations of each language."""
from .language import ENGLISH, read_translations, terms_files
from .pairs import Translations


class Terms:
    def __init__(self, source, faults, translations=Translations):
        self._faults, self._translations = faults, translations
        self._languages, self._files = read_translations(source), {}
        self._texts = {code: {} for code in (ENGLISH, *(language.code for language in self._languages))}

    def add(self, key, english, file, speaker=""):
        """Gives back the key. `file` is the one in each language's folder that has the text. Texts come in its order, so
        that a missing one can be told with its place."""
        with self._faults:
            self._texts[ENGLISH][key] = self.shown(english)
        for language in self._languages:
            with self._faults:
                self._texts[language.code][key] = self.shown(self._open(language, file).of(english, speaker))
        return key

    def files(self, name):
        # What English lacks by a mistake of its own is still wanted.
        for file in self._files.values() if self._faults.are_all_in("languages") else ():
            with self._faults:
                file.refuse_stale()
        return terms_files(name, self._texts)

    @staticmethod
    def shown(text):
        """As the game reads it."""
        return text

    def _open(self, language, file):
        path = language.folder / file
        if path not in self._files:
            self._files[path] = self._translations(path, language.code)
        return self._files[path]
