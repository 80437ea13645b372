"""Checks the script of a content folder, and updates its translations. The sheet importer runs this."""
import sys
from pathlib import Path

from ..faults import Fault
from ..languages.pairs import UpdatingTranslations
from .files import story_files


class AnyPicture:
    """Contains every name, for callers that don't want to check pictures."""

    def __contains__(self, name):
        return True


if __name__ == "__main__":
    try:
        story_files(Path(sys.argv[1]), AnyPicture(), UpdatingTranslations)
    except Fault as fault:
        sys.exit(str(fault))
