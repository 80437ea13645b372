"""Writes what was made into the build folder. Only files that have changed are touched."""
import json
import os
import shutil
from pathlib import Path

from .cache import digest

CODE = Path(__file__).parent


def files_below(folder):
    """Returns all files below a folder, sorted by name. Leaves out hidden files and __pycache__."""
    found = []
    for parent, folders, names in os.walk(folder):
        folders[:] = [name for name in folders if not name.startswith((".", "__"))]
        found += [os.path.join(parent, name) for name in names if not name.startswith(".")]
    return [Path(file) for file in sorted(found)]


def fingerprint(sources):
    """Returns a digest that changes whenever one of these files and folders changes, or the code of this tool. It looks
    only at sizes and dates, and reads no file."""
    files = [file for source in (*sources, CODE) for file in ([source] if source.is_file() else files_below(source))]
    return digest([(file.name, file.parent.name, (state := file.stat()).st_size, state.st_mtime_ns) for file in files])


def read(content):
    """Returns the bytes of a made file. `content` is either the bytes themselves or the path of a file in the cache."""
    return content if isinstance(content, bytes) else content.read_bytes()


class Output:
    def __init__(self, folder):
        self._folder = folder
        self._record_file = folder / "content-record.json"
        try:
            record = json.loads(self._record_file.read_text())
            self._sources, self._files = record["sources"], record["files"]
        except (OSError, ValueError, KeyError):
            self._sources, self._files = None, {}

    def is_made_from(self, sources):
        return self._sources == sources and all((self._folder / name).exists() for name in self._files)

    def publish(self, files, sources):
        marks = {name: digest(content) for name, content in files.items()}
        for name in self._files.keys() - marks.keys():
            (self._folder / name).unlink(missing_ok=True)
        changed = [name for name in files if self._files.get(name) != marks[name] or not (self._folder / name).exists()]
        # If the run is interrupted now, the next one writes these files again.
        self._remember(None, {**marks, **dict.fromkeys(changed)})
        for name in changed:
            _replace(self._folder / name, files[name])
        self._remember(sources, marks)

    def _remember(self, sources, files):
        self._sources, self._files = sources, files
        _replace(self._record_file, json.dumps({"sources": sources, "files": files}).encode())


def _replace(target, content):
    """Replaces a file in one step, because the game may be reading it. Never writes into the old file, because that may
    be a hard link to the cache."""
    target.parent.mkdir(parents=True, exist_ok=True)
    fresh = target.with_name(f".{target.name}.new")
    fresh.unlink(missing_ok=True)
    if isinstance(content, bytes):
        fresh.write_bytes(content)
    else:
        try:
            os.link(content, fresh)
        except OSError:
            shutil.copyfile(content, fresh)
    fresh.replace(target)
    # If both are already links to the same file, `replace` does nothing and leaves the new name.
    fresh.unlink(missing_ok=True)
