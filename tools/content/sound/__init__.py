"""From written music and recipes to OGG files."""
