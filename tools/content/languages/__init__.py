"""Reads and checks the translations in content/languages/. The English texts are elsewhere: each has its text key in
content/terms/, or is part of the story."""
