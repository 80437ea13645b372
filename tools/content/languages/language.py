"""Reads the languages of the game. Each has a folder with a file language.json."""
import json
from dataclasses import dataclass
from pathlib import Path

from ..jsonfile import NUMBER, TEXT, TEXTS, JsonFile

ENGLISH = "en"
LOADING = "Loading..."
# How many forms a word has that changes with a number. The names are those of engine/json/Plurals.h.
FORMS = {"One": 2, "ZeroOrOne": 2, "Slavic": 3, "None": 1}
FIELDS = {"order": NUMBER, "name": TEXT, "devices": TEXTS,
          "plurals": (f"one of {', '.join(FORMS)}", lambda value: value in FORMS),
          "region": TEXT,
          # ^Marks such as "!?" that are separated from their word by a space, and must not begin a line.
          "apart": TEXT}


@dataclass(frozen=True)
class Language:
    code: str
    folder: Path
    order: int
    name: str
    devices: list
    plurals: str
    region: str
    apart: str = ""

    @property
    def forms(self):
        return FORMS[self.plurals]

    @property
    def loading(self):
        """Returns the only word that the game shows before it has loaded any texts. If it isn't translated, the check
        of the texts reports that."""
        file = self.folder.parents[1] / terms_file(self.code, "startup")
        return JsonFile(file).data.get(LOADING, LOADING) if file.is_file() else LOADING

    @property
    def locale(self):
        """Returns the language's tag in the common locale data (CLDR)."""
        return self.devices[0]


def _read(folder):
    file = JsonFile(folder / "language.json")
    file.check(file.data, FIELDS, required=[field for field in FIELDS if field != "apart"])
    return Language(folder.name, folder, **file.data)


def read_languages(source):
    """Returns all languages in the order in which players see them. Content folders of tests may have none."""
    folders = (folder for folder in source.glob("languages/*") if folder.is_dir())
    return sorted(map(_read, folders), key=lambda language: language.order)


def read_translations(source):
    """Returns all languages except English."""
    return [language for language in read_languages(source) if language.code != ENGLISH]


def terms_file(code, name):
    """Returns where the game looks for a file with a language's texts, below content/."""
    return f"terms/{name}.json" if code == ENGLISH else f"languages/{code}/terms/{name}.json"


def terms_files(name, texts):
    """Makes a file for each language. `texts` maps the languages to their texts by key."""
    def written(terms):
        lines = (f"{json.dumps(key, ensure_ascii=False)}:{json.dumps(text, ensure_ascii=False)}" for key, text in terms.items())
        return ("{" + ",\n".join(lines) + "}\n").encode()

    return {terms_file(code, name): written(terms) for code, terms in texts.items()}


def language_files(source):
    """Makes the files with what the game must know about all languages before it loads one."""
    languages = read_languages(source)
    if not languages:
        return {}
    table = [{"Id": language.order, "Name": language.name, "LanguageCode": language.code, "Devices": [tag.lower() for tag in language.devices],
              "Plurals": language.plurals, "Region": language.region} for language in languages]
    flags = [{"languageName": language.name, "languageSprite": f"language/{language.code}_big"} for language in languages]
    caption = {"Text": "#", "LanguageKeysToLoadingTexts": {language.code: language.loading for language in languages}}
    records = {"collections/Languages": {"LanguageList": table},
               "templates/language/loading": {"text": "", "components": {"WelcomeSceneLoadingText": caption}},
               "templates/language/flags": {"from": "popup/plain", "components": {"LanguageSelectPopup": {"allLanguageImage": flags}}}}
    return {f"{path}.json": (json.dumps(record, ensure_ascii=False, indent=1) + "\n").encode() for path, record in records.items()}
