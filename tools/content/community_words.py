"""Makes texts of what the invented players say, so that everybody reads it in their own language.

The key of such a text is PREFIX and the English words, because the players' records hold the English words.
"""
from .faults import Faults
from .languages.terms import Terms

PREFIX = "villager."


def word_files(source, texts):
    """`texts` are the English words."""
    faults = Faults()
    terms = Terms(source, faults)
    for words in texts:
        terms.add(PREFIX + words, words, "villagers.md")
    files = terms.files("villagers")
    faults.stop_if_any()
    return files
