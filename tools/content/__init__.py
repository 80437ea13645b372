"""Turns the sources in content/ into the files that the game loads. README.md is the manual."""
