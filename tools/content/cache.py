"""Makes each thing once for all checkouts of a user, named by the digest of everything that goes into it."""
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


def code_digest(*files):
    """An ingredient that changes with the code that does the work, but not with its layout or comments."""
    return digest(*(ast.dump(ast.parse(Path(file).read_bytes())) for file in files))


@contextlib.contextmanager
def locked(path):
    path.parent.mkdir(parents=True, exist_ok=True)
    with open(path, "w") as file:
        fcntl.flock(file, fcntl.LOCK_EX)
        yield


class Cache:
    """An entry is a folder that appears whole or not at all and never changes. Of several processes that want the same
    entry, one makes it and the others wait."""

    def __init__(self, folder):
        self._folder = folder
        self._workers = concurrent.futures.ThreadPoolExecutor(os.cpu_count() * 3 // 2)  # the synthesizer often sleeps
        self.made = []

    def __enter__(self):
        return self

    def __exit__(self, *error):
        self._workers.shutdown(cancel_futures=True)

    def get(self, kind, ingredients, make, source):
        """The entry's folder; `make(folder)` fills it if it is new. Its faults are blamed on `source`."""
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
        """`get` on a worker, as a future."""
        return self._workers.submit(self.get, kind, ingredients, make, source)

    def forget_unused(self):
        for entry in self._folder.glob("*/*/"):
            with contextlib.suppress(FileNotFoundError):  # another process may be tidying too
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
