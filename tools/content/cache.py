"""Keeps what the build has made, for all checkouts of a user. An entry is named after the digest of everything that it
is made from."""
import ast
import concurrent.futures
import contextlib
import fcntl
import hashlib
import os
import shutil
import tempfile
import time
from pathlib import Path

from .faults import Fault

KEEP_UNUSED_SECONDS = 30 * 24 * 3600


def default_folder():
    return Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache", "cinnamon-manor")


def digest(*ingredients):
    return hashlib.sha256(repr(ingredients).encode()).hexdigest()[:32]


def _code_of(file):
    code = ast.parse(Path(file).read_bytes())
    for node in ast.walk(code):
        if isinstance(node, (ast.Module, ast.ClassDef, ast.FunctionDef)) and ast.get_docstring(node) is not None:
            del node.body[0]
    return ast.dump(code)


def code_digest(*files):
    """Returns a digest of these Python files. It changes with their code, but not with their layout, comments and
    docstrings."""
    return digest(*map(_code_of, files))


@contextlib.contextmanager
def locked(path):
    path.parent.mkdir(parents=True, exist_ok=True)
    with open(path, "w") as file:
        fcntl.flock(file, fcntl.LOCK_EX)
        yield


class Cache:
    """Keeps each entry as a folder. An entry never changes, and appears only when it is complete. If several processes
    want the same new entry, one of them makes it, and the others wait."""

    def __init__(self, folder):
        self._folder = folder
        # More threads than cores, because the synthesizer often sleeps.
        self._workers = concurrent.futures.ThreadPoolExecutor(os.cpu_count() * 3 // 2)
        self.made = []

    def __enter__(self):
        return self

    def __exit__(self, *error):
        self._workers.shutdown(cancel_futures=True)

    def get(self, kind, ingredients, make, source):
        """Returns the entry's folder. If the entry is new, `make(folder)` fills it. `source` is the file that the error
        message names if that fails."""
        entry = self._folder / kind / digest(ingredients)
        if not entry.exists():
            lock = entry.with_suffix(".lock")
            with locked(lock):
                if not entry.exists():
                    self._make(entry, make, source)
                lock.unlink(missing_ok=True)
        os.utime(entry)
        return entry

    def start(self, kind, ingredients, make, source):
        """Runs `get` in a thread, and returns a future."""
        return self._workers.submit(self.get, kind, ingredients, make, source)

    def forget_unused(self):
        for entry in self._folder.glob("*/*/"):
            with contextlib.suppress(FileNotFoundError):  # another process may be deleting the same entries
                if entry.is_dir() and entry.stat().st_mtime < time.time() - KEEP_UNUSED_SECONDS:
                    shutil.rmtree(entry.rename(entry.with_suffix(".old")), ignore_errors=True)

    def _make(self, entry, make, source):
        with tempfile.TemporaryDirectory(dir=entry.parent, prefix="new-") as scratch:
            folder = Path(scratch, "entry")
            folder.mkdir()
            try:
                make(folder)
            except Fault as fault:
                raise Fault(f"{source}: {fault}") from None
            if not entry.exists():
                folder.rename(entry)
        self.made.append(entry.parent.name)
