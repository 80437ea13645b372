"""The fonts of texts in drawings."""
import os
from xml.sax.saxutils import escape

SETTINGS = "fonts.conf"


def show_only(fonts, cache):
    """Lets the painter see only the game's fonts, so that all machines draw alike. Before the first text is drawn."""
    folders = "".join(f"<dir>{escape(str(font.file.parent))}</dir>" for font in fonts)
    settings = f'<fontconfig>{folders}<cachedir prefix="xdg">fontconfig</cachedir></fontconfig>'
    entry = cache.get("lettering", settings, lambda folder: (folder / SETTINGS).write_text(settings), "fonts.json")
    os.environ["FONTCONFIG_FILE"] = str(entry / SETTINGS)
