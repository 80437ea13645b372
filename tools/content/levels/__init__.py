"""Turns the text pictures of content/levels/ into the files that the game loads."""
