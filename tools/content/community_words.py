"""What the invented players say, as terms, so that everyone reads them in his own language.

The key of a term is PREFIX and the English words, as the records have them."""
import json

from .jsonfile import JsonFile
from .story.source import Text
from .story.terms import ENGLISH, Translations

PREFIX = "villager."


def word_files(source, texts):
    """`texts` are the English words."""
    file = source / "collections/Languages.json"
    if not texts or not file.exists():
        return {}
    languages = [language["LanguageCode"] for language in JsonFile(file).data["LanguageList"] if language["LanguageCode"] != ENGLISH]
    translations = Translations(source / "community/translations.md", languages)
    terms = {PREFIX + words: {ENGLISH: words, **translations.of(Text(words, source / "community"), "")} for words in texts}
    translations.refuse_stale()
    return {"terms/villagers.json": json.dumps(terms, ensure_ascii=False, indent=0).encode()}
