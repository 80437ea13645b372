"""Reports mistakes in the sources so that an author can correct them."""
import difflib
import subprocess


class Fault(Exception):
    """Stops the build. Its message has one line for each mistake: "file:line: field: what is wrong"."""


class Faults:
    """Collects the faults of all `with` blocks that use it, so that one run reports every mistake."""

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
    """Returns the text of a file that an author has written. Some editors put a byte order mark in front of it, which
    is left out."""
    try:
        return path.read_text(encoding="utf-8-sig")
    except UnicodeDecodeError as error:
        line = error.object.count(b"\n", 0, error.start) + 1
        raise Fault(f"{path}:{line}: this is not UTF-8; save the file in that encoding") from None


def place_of(path, text):
    """Returns "file:line" for the first line that contains the text."""
    before, _, _ = text_of(path).partition(text)
    return f"{path}:{before.count(chr(10)) + 1}"


MAX_LISTED = 60


def suggestion(word, known):
    """Returns the end of an error message: the known word that is most like the given one, or a list of all known
    words."""
    names = sorted(map(str, known))
    if close := difflib.get_close_matches(word, names, 1):
        return f'; did you mean "{close[0]}"?'
    return f"; there is {', '.join(names)}" if 0 < len(names) <= MAX_LISTED else ""


def run(*command, **options):
    """Runs a program and returns its output. Raises a Fault if the program fails."""
    try:
        done = subprocess.run([str(word) for word in command], capture_output=True, **options)
    except FileNotFoundError:
        raise Fault(f"{command[0]} is not installed; ./play and ./test install it") from None
    if done.returncode:
        raise Fault(f"{command[0]}: {done.stderr.decode(errors='replace').strip()[-400:]}")
    return done.stdout
