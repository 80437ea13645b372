"""Mistakes in the sources, told so that an author can mend them."""
import difflib
import subprocess


class Fault(Exception):
    """Stops the build. Its text has one line for each mistake: "file:line: field: what is wrong"."""


class Faults:
    """Gathers the faults of all `with` blocks, so that one run names every mistake."""

    def __init__(self):
        self._texts = {}

    def __enter__(self):
        return self

    def __exit__(self, kind, error, trace):
        if isinstance(error, Fault):
            self._texts[str(error)] = None
        return isinstance(error, Fault)

    def are_all_in(self, folder):
        return all(f"/{folder}/" in line for text in self._texts for line in text.split("\n"))

    def stop_if_any(self):
        if self._texts:
            raise Fault("\n".join(dict.fromkeys("\n".join(self._texts).split("\n"))))


def text_of(path):
    """What stands in a file of an author. Some editors put a mark before it."""
    try:
        return path.read_text(encoding="utf-8-sig")
    except UnicodeDecodeError as error:
        line = error.object.count(b"\n", 0, error.start) + 1
        raise Fault(f"{path}:{line}: this is not UTF-8; save the file in that encoding") from None


def place_of(path, text):
    """"file:line" of the first line that holds the text."""
    before, _, _ = text_of(path).partition(text)
    return f"{path}:{before.count(chr(10)) + 1}"


MAX_LISTED = 60


def suggestion(word, known):
    """What was probably meant, or else what there is."""
    names = sorted(map(str, known))
    if close := difflib.get_close_matches(word, names, 1):
        return f'; did you mean "{close[0]}"?'
    return f"; there is {', '.join(names)}" if 0 < len(names) <= MAX_LISTED else ""


def run(*command, **options):
    """What a program printed; a fault if it failed."""
    try:
        done = subprocess.run([str(word) for word in command], capture_output=True, **options)
    except FileNotFoundError:
        raise Fault(f"{command[0]} is not installed; ./play and ./test install it") from None
    if done.returncode:
        raise Fault(f"{command[0]}: {done.stderr.decode(errors='replace').strip()[-400:]}")
    return done.stdout
