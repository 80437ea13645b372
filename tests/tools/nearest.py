"""nearest.py WANTED   Of the names in standard input, one a line, prints those that somebody may have meant."""
import difflib
import sys

MOST = 8


def likeness(wanted, name):
    parts = [name, *name.split("."), *name.split("/")]
    if wanted in name:
        return 2 - len(name) / 1000
    return max(difflib.SequenceMatcher(None, wanted, part).ratio() for part in parts)


def nearest(wanted, names):
    return sorted(names, key=lambda name: -likeness(wanted.lower(), name.lower()))[:MOST]


if __name__ == "__main__":
    print(*(f"  {name}" for name in nearest(sys.argv[1], sys.stdin.read().split())), sep="\n")
