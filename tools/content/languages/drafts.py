"""Adds missing texts to the files of each language, in English. So the author can go on, and translators find what is
left to do."""
import json
from pathlib import Path

from ..faults import Faults
from ..jsonfile import JsonFile
from ..story.files import story_files
from ..story.update_translations import AnyPicture
from .check import FORMS, TermsFile
from .language import read_translations, terms_file
from .pairs import UpdatingChoices, UpdatingTranslations

MARK = "to be translated"
AGAIN = "to be translated again"


def _with_forms_of(language, text):
    """Gives a word that changes with a number as many forms as the language needs. English has one form for 1 and one
    for everything else."""
    def fitted(found):
        first, *_, other = found[2].split("|")
        return f"{{{found[1]}|{'|'.join([first, *[other] * language.forms][:language.forms - 1] + [other])}}}"

    return FORMS.sub(fitted, text)


def _add_terms(file, english, language):
    """Adds the missing texts to a file. Each one goes below the text that it follows in the English file."""
    lines = file.path.read_text(encoding="utf-8").splitlines() if file.texts else ["{", "}"]
    last, new = 1, []
    for key, text in english.items():
        if key in file.texts:
            last = int(file.texts[key].place.rpartition(":")[2])
        else:
            draft = json.dumps(_with_forms_of(language, text), ensure_ascii=False)
            new.append((last, f"  {json.dumps(key, ensure_ascii=False)}: {draft},  // {MARK}"))
    for line, text in reversed(new):
        # The last text has no comma, and the new one becomes the last.
        if line == len(lines) - 1:
            text = text.replace(f",  // {MARK}", f"  // {MARK}")
            if file.texts:
                lines[line - 1] = lines[line - 1].rstrip(",") + ","
        lines.insert(line, text)
    if new:
        file.path.write_text("\n".join(lines) + "\n", encoding="utf-8")


def mark(place):
    """Marks a translation whose English text has changed."""
    path, _, line = place.rpartition(":")
    lines = Path(path).read_text(encoding="utf-8").split("\n")
    if "// to be translated" not in lines[int(line) - 1]:
        lines[int(line) - 1] += f"  // {AGAIN}"
        Path(path).write_text("\n".join(lines), encoding="utf-8")


def _add_choices(source, language, faults):
    for file in sorted(source.glob("episodes/episode-*.json")):
        names = UpdatingChoices(language.folder / f"story/{file.stem}.md", language.code)
        for thing in JsonFile(file).data["room"]["things"].values():
            for name in thing.get("choices", {}).values():
                with faults:
                    names.of(name)
        names.refuse_stale()


def draft_texts(source):
    faults = Faults()
    with faults:
        story_files(source, AnyPicture(), UpdatingTranslations)
    for language in read_translations(source):
        _add_choices(source, language, faults)
        for path in sorted((source / "terms").glob("*.json")):
            with faults:
                draft = source / terms_file(language.code, path.stem)
                if not draft.exists() or not draft.read_text(encoding="utf-8").strip():
                    draft.parent.mkdir(parents=True, exist_ok=True)
                    draft.write_text("{}\n", encoding="utf-8")
                _add_terms(TermsFile(draft), TermsFile(path).texts, language)
    faults.stop_if_any()
