"""The fonts that content/fonts.json takes from packages; without one, the paths are of a Debian package's files."""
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
    # The folder of such a font holds others too, which drawings must not find.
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
