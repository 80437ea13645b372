"""Turns the sources in content/ into the files that the game loads. See README.md."""
