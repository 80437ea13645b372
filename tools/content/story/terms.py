"""Collects the texts of the story's script."""
import re
from pathlib import Path

from ..faults import Fault
from ..languages.pairs import NAME
from ..languages.terms import Terms
from .source import Text

NAMES = {"[PlayerName]": "{[PlayerName]}", "[CatName]": "[CatName]"}
STRESSED = re.compile(r"\*([^*]+)\*")


class ScriptTerms(Terms):
    def add(self, key, english, speaker=""):
        """Adds a text. Its translations are in a file with the same name as the script's, in the folder of each
        language."""
        return super().add(key, english, f"story/{Path(english.place.rpartition(':')[0]).name}", speaker)

    @staticmethod
    def shown(text):
        if text.count("*") % 2:
            raise Fault(f'{text.place}: a "*" is not closed')
        named = NAME.sub(lambda found: NAMES[Text(found[0], text.place).among(NAMES, "name")], text)
        return STRESSED.sub(r"<color=stress>\1</color>", named)
