"""Turns the levels in content/levels/, which are written as text, into the files that the game loads."""
