"""The names of all countries as terms. Players' records, as the store does, name a country in English."""
import json

import icu

from .jsonfile import JsonFile


def _name(code, language):
    return icu.Locale("und", code).getDisplayCountry(icu.Locale(language))


def country_files(source):
    file = source / "collections/Languages.json"
    if not file.exists():
        return {}
    languages = [language["LanguageCode"] for language in JsonFile(file).data["LanguageList"]]
    terms = {_name(code, "en"): {language: _name(code, language) for language in languages} for code in icu.Locale.getISOCountries()}
    lines = (f"{json.dumps(name, ensure_ascii=False)}:{json.dumps(texts, ensure_ascii=False)}" for name, texts in terms.items())
    return {"terms/countries.json": ("{" + ",\n".join(lines) + "}\n").encode()}
