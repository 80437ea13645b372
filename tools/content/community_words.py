"""What the invented players say, as terms, so that everyone reads them in his own language.

The key of a term is PREFIX and the English words, as the records have them."""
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
