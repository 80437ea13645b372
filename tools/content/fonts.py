"""Reads content/fonts.json. A font comes from an npm package, or from a Debian package if the entry names none."""
from dataclasses import dataclass
from pathlib import Path

from .faults import Fault
from .jsonfile import TEXT, JsonFile

FIELDS = {"title": TEXT, "package": TEXT, "file": TEXT, "licence": TEXT}


@dataclass(frozen=True)
class Font:
    name: str
    title: str
    file: Path
    licence: Path
    # True for a font from a Debian package. Drawings can't use it, because its folder also holds fonts that they
    # mustn't find.
    of_system: bool = False


def read_fonts(path, packages):
    if not path.exists():
        return []
    table, fonts = JsonFile(path), []
    for name, entry in table.data.items():
        table.check(entry, FIELDS, name, required=("title", "file"))
        folder = packages.folder(entry["package"]) if "package" in entry else Path("/")
        font = Font(name, entry["title"], folder / entry["file"], folder / entry.get("licence", "LICENSE_FONT"),
                    "package" not in entry)
        for file in (font.file, font.licence):
            if not file.is_file():
                raise Fault(f"{table.place(name)}: {entry.get('package', 'the system')} has no file {file.relative_to(folder)}")
        fonts.append(font)
    return fonts


def font_files(fonts):
    return {f"fonts/{font.name}{font.file.suffix}": font.file for font in fonts}
