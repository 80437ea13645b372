"""An include points down or stays on its floor; the floors are the table in game/README.md."""
import pathlib
import re
import unittest

TOP = pathlib.Path(__file__).resolve().parents[2]
FLOORS = re.findall(r"^\| `(\w+)` \|", (TOP / "game/README.md").read_text(), re.MULTILINE)[::-1]


def floor_of(path):
    """Whatever is neither the engine nor the game, such as a tool, stands above them all."""
    first, second = pathlib.PurePath(path).parts[:2]
    if first not in ("engine", "game"):
        return len(FLOORS)
    return FLOORS.index(first if first == "engine" else second)


class Floors(unittest.TestCase):
    def test_no_include_points_up(self):
        sources = [path.relative_to(TOP) for folder in ("engine", "game") for path in (TOP / folder).rglob("*")
                   if path.suffix in (".h", ".cpp")]
        upward = [f"{source} includes {included}" for source in sources
                  for included in re.findall(r'^#include "(.+)"', (TOP / source).read_text(), re.MULTILINE)
                  if floor_of(included) > floor_of(source)]
        self.assertGreater(len(sources), 1000)
        self.assertFalse(upward, "\n" + "\n".join(upward))


class DevelopmentSwitch(unittest.TestCase):
    def test_only_the_main_of_the_development_build_sets_it(self):
        """No option, stored key, verb or template can reach a switch that nothing else names."""
        lines = {line.strip() for folder in ("engine", "game", "tools") for path in (TOP / folder).rglob("*")
                 if path.suffix in (".h", ".cpp") for line in path.read_text().splitlines() if "SetInEditor" in line}
        self.assertEqual(lines, {"static void SetInEditor(bool on);", "void System::SetInEditor(bool on) { *inEditor = on; }",
                                 "System::SetInEditor(isInEditor);", "if (kIsDevelopmentBuild) System::SetInEditor(true);"})
