"""Turns music in ABC notation and recipes for sound effects into OGG files."""
