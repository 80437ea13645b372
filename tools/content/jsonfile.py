"""Reads JSON with // comments. Its error messages name the file, the line and the field."""
import json
import re

from .faults import Fault, suggestion, text_of

TEXT_OR_COMMENT = re.compile(r'("(?:[^"\\\n]|\\.)*")|//[^\n]*')


def is_number(value):
    return isinstance(value, (int, float)) and not isinstance(value, bool)


def is_list(value, test, length=None):
    return isinstance(value, list) and length in (None, len(value)) and all(map(test, value))


# A kind of field is a pair: what an error message calls it, and a function that checks a value.
NUMBER = "a number", is_number
POSITIVE = "a number above 0", lambda value: is_number(value) and value > 0
TEXT = "a text", lambda value: isinstance(value, str)
TEXTS = "a list of texts", lambda value: is_list(value, TEXT[1])
SWITCH = "true or false", lambda value: isinstance(value, bool)
OBJECT = "an object", lambda value: isinstance(value, dict)
LIST = "a list", lambda value: isinstance(value, list)


def to_bytes(table):
    """Writes an object with one entry on each line, sorted by name."""
    lines = (f"  {json.dumps(name)}: {json.dumps(value)}" for name, value in sorted(table.items()))
    return ("{\n" + ",\n".join(lines) + "\n}\n").encode()


class JsonFile:
    """A JSON file that holds one object."""

    def __init__(self, path):
        self.path = path
        if not path.is_file():
            raise Fault(f"{path}: the file is missing")
        self._text = TEXT_OR_COMMENT.sub(lambda found: found[1] or "", text_of(path))
        try:
            self.data = json.loads(self._text)
        except json.JSONDecodeError as error:
            raise Fault(f"{path}:{error.lineno}: {error.msg}") from None
        if not isinstance(self.data, dict):
            raise Fault(f"{path}:1: must be an object")

    def place(self, *keys):
        """Returns "file:line: field" for the value that these keys lead to."""
        at = 0
        for key in keys:
            at = max(at, self._text.find(json.dumps(key, ensure_ascii=False), at))
        line = self._text.count("\n", 0, at) + 1
        return f"{self.path}:{line}" + (f": {'.'.join(keys)}" if keys else "")

    def check(self, record, kinds, *keys, required=()):
        """Raises a Fault if a record has unknown, missing or wrong fields. `keys` lead to the record, and `kinds` has
        the allowed fields."""
        if not isinstance(record, dict):
            raise Fault(f"{self.place(*keys)}: must be an object")
        faults = [f'{self.place(*keys)}: "{field}" is missing' for field in required if field not in record]
        for field, value in record.items():
            if field not in kinds:
                faults.append(f"{self.place(*keys, field)}: no such field{suggestion(field, kinds)}")
            elif not kinds[field][1](value):
                faults.append(f"{self.place(*keys, field)}: must be {kinds[field][0]}")
        if faults:
            raise Fault("\n".join(faults))
