"""Puts icons from the npm package into drawings, with the game's dark outline around them. A drawing asks for one with
<use href="icon:teapot"/>."""
import re
import xml.etree.ElementTree as xml
from pathlib import Path

from ..faults import Fault, suggestion, text_of
from .drawing import SVG, to_text

LINE = Path(__file__).with_name("icon-line.svg")
REFERENCE = re.compile(r'href="icon:([^"]*)"')
RIM = "-rim"


def icon_drawing(name, size):
    return (f'<svg xmlns="{SVG[1:-1]}" width="{size}" height="{size}">'
            f'<use href="icon:{name}" width="{size}" height="{size}"/></svg>')


def with_icons(text, folder):
    """Returns the drawing with a copy of each icon that it refers to. `folder` holds the package's icons."""
    symbols = "".join(_symbol(name, folder) for name in sorted(set(REFERENCE.findall(text))))
    before, end, after = REFERENCE.sub(r'href="#icon-\1"', text).rpartition("</svg>")
    return f"{before}<defs>{symbols}</defs>{end}{after}"


def _symbol(name, folder):
    file = folder / name.removesuffix(RIM)
    if not file.is_file():
        raise Fault(f'the package has no icon "{file.name}"{suggestion(file.name, [f.name for f in folder.iterdir()])}')
    line = xml.parse(LINE).getroot()
    effect = line.find(f".//{SVG}filter")
    effect.set("id", f"line-of-{name}")
    if not name.endswith(RIM):
        layers = effect.find(SVG + "feMerge")
        layers.remove(layers.find("*[@in='rim']"))
    return (f'<symbol id="icon-{name}" viewBox="{line.get("viewBox")}">{to_text(effect)}'
            f'<g filter="url(#line-of-{name})">{text_of(file)}</g></symbol>')
