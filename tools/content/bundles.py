"""Packs the content that the game downloads. Each folder in content/bundles/ becomes a zip file. The same content
always gives the same bytes."""
import hashlib
import re
import zipfile

from .art.rules import RULES_FILE
from .cache import code_digest
from .faults import Fault
from .jsonfile import POSITIVE, TEXT, JsonFile, is_list
from .output import files_below, read

CODE = code_digest(__file__)
FOLDER_NAME = re.compile(r"(\w[\w.-]*(/\w[\w.-]*)*)?")
FOLDERS = "a list of folders below the server's", lambda value: is_list(
    value, lambda folder: isinstance(folder, str) and FOLDER_NAME.fullmatch(folder))
FIELDS = {"name": TEXT, "version": POSITIVE, "publish": FOLDERS}
SOURCE_FOLDERS = "art", "sound"


class Bundle:
    def __init__(self, folder):
        self._folder = folder
        manifest = JsonFile(folder / "bundle.json")
        manifest.check(manifest.data, FIELDS, required=("name", "version"))
        if manifest.data["name"] != folder.name:
            raise Fault(f'{manifest.place("name")}: must be "{folder.name}", like its folder')
        self._places = manifest.data.get("publish", ["bundles"])

    def published(self, media, cache):
        """Returns the files that the server offers for this bundle, by their addresses. `media` are the atlases and
        sounds that the build has made for it."""
        files = sorted({**self._plain_files(), **media}.items())
        entry = cache.get("bundles", (CODE, files), lambda folder: _write(files, folder), self._folder)
        addresses = [f"{place}/{self._folder.name}".lstrip("/") for place in self._places]
        return {address + ending: entry / name
                for address in addresses for ending, name in (("", "zip"), (".sum", "sum"))}

    def _plain_files(self):
        names = (file.relative_to(self._folder) for file in files_below(self._folder))
        return {name.as_posix(): (self._folder / name).read_bytes() for name in names
                if name.parts[0] not in SOURCE_FOLDERS and name.suffix != ".svg" and name.name != RULES_FILE}


def _write(files, folder):
    with zipfile.ZipFile(folder / "zip", "w") as archive:
        for name, content in files:
            # ZipInfo sets the date to 1980. With the real time, the zip would differ after every build.
            member = zipfile.ZipInfo(name)
            member.external_attr = 0o644 << 16
            member.compress_type = zipfile.ZIP_STORED if name.endswith((".ogg", ".zst")) else zipfile.ZIP_DEFLATED
            archive.writestr(member, read(content))
    data = (folder / "zip").read_bytes()
    (folder / "sum").write_text(f"{len(data)} {hashlib.sha256(data).hexdigest()}\n")
