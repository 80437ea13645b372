"""Checks that includes only point down or stay on their floor. The floors are the rows of the tables in game/README.md
and engine/README.md."""
import pathlib
import re
import unittest

TOP = pathlib.Path(__file__).resolve().parents[2]


def floors_of(top):
    """Returns the floors from the lowest to the highest. Each row of the table is a floor, and begins with the folders
    on it."""
    rows = re.findall(r"^\| ((?:`[\w/]+`(?:, )?)+) \|", (TOP / top / "README.md").read_text(), re.MULTILINE)
    return [[pathlib.PurePath(top, folder) for folder in re.findall(r"[\w/]+", row)] for row in reversed(rows)]


FLOORS = {folder: height for height, floor in enumerate(floors_of("engine") + floors_of("game")) for folder in floor}


def floor_of(path):
    """Returns the floor of the nearest folder that has one. Everything outside the engine and the game, such as a tool,
    is above all floors."""
    return next((FLOORS[folder] for folder in pathlib.PurePath(path).parents if folder in FLOORS), len(FLOORS))


class Floors(unittest.TestCase):
    def test_every_folder_has_its_floor(self):
        folders = {path.relative_to(TOP) for top in ("engine", "game") for path in (TOP / top).glob("*/")}
        self.assertLessEqual(folders, FLOORS.keys())
        self.assertEqual([str(folder) for folder in FLOORS if not (TOP / folder).is_dir()], ["game/engine"])

    def test_no_include_points_up(self):
        sources = [path.relative_to(TOP) for folder in ("engine", "game") for path in (TOP / folder).rglob("*")
                   if path.suffix in (".h", ".cpp")]
        upward = [f"{source} includes {included}" for source in sources
                  for included in re.findall(r'^#include "(.+)"', (TOP / source).read_text(), re.MULTILINE)
                  if floor_of(included) > floor_of(source)]
        self.assertGreater(len(sources), 1000)
        self.assertFalse(upward, "\n" + "\n".join(upward))


class Ports(unittest.TestCase):
    def test_only_floors_below_the_provider_ask_a_port(self):
        """Code on the same floor as the area behind a port, or above it, must include that area directly."""
        texts = {path.relative_to(TOP).as_posix(): path.read_text() for path in (TOP / "game").rglob("*")
                 if path.suffix in (".h", ".cpp")}
        provider = {port: floor_of(source) for source, text in texts.items() if not source.startswith("game/ports/")
                    for port in re.findall(r"public (\w+Port)\b", text)}
        needless = [f"{source} asks {port}" for source, text in texts.items()
                    for port in re.findall(r"\b(\w+Port)::Get\(\)", text)
                    if port in provider and floor_of(source) >= provider[port]]
        self.assertGreater(len(provider), 20)
        self.assertFalse(needless, "\n" + "\n".join(needless))


class DevelopmentSwitch(unittest.TestCase):
    def test_only_the_main_of_the_development_build_sets_it(self):
        """The switch turns on the developers' tools. No option, stored key, driver command or template can reach it,
        because no other code names it."""
        lines = {line.strip() for folder in ("engine", "game", "tools") for path in (TOP / folder).rglob("*")
                 if path.suffix in (".h", ".cpp") for line in path.read_text().splitlines()
                 if "SetDevelopmentBuild" in line}
        self.assertEqual(lines, {"static void SetDevelopmentBuild(bool on);",
                                 "void System::SetDevelopmentBuild(bool on) { *isDevelopmentBuild = on; }",
                                 "System::SetDevelopmentBuild(isDevelopmentBuild);",
                                 "if (kIsDevelopmentBuild) System::SetDevelopmentBuild(true);"})

