"""Checks what the commands in tools/ say about wrong options and faults."""
import pathlib
import subprocess
import unittest

TOP = pathlib.Path(__file__).resolve().parents[2]


class Commands(unittest.TestCase):
    def test_a_misspelled_option_is_refused(self):
        for command in ("unused-components --chek", "readme-pictures --phone", "simulate-month --sed", "lint --fx",
                        "kills --data"):
            name, option = command.split()
            run = subprocess.run([TOP / "tools" / name, option], capture_output=True, text=True)
            self.assertNotEqual(run.returncode, 0, command)
            self.assertIn(f"tools/{name}", run.stdout + run.stderr)

    def test_a_slip_in_the_content_is_told_once_and_behind_the_build(self):
        said = """[0/3] Content
FAILED: CMakeFiles/content /manor/build/release/CMakeFiles/content
cd /manor/build/release && /manor/tools/build-content
content/levels/001-010.txt:2: unknown line "moovs"; did you mean "moves"?
[1/3] Building CXX object board.o
ninja: build stopped: subcommand failed.
"""
        run = subprocess.run(["bash", "-c", f"source {TOP}/tools/setup.sh; report_progress"], input=said,
                             capture_output=True, text=True)
        self.assertEqual(run.stdout, "[1/3] Building CXX object board.o\n"
                                     'content/levels/001-010.txt:2: unknown line "moovs"; did you mean "moves"?\n')
