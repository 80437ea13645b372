"""An SVG drawing, and cutting it into its named parts."""
import re
import xml.etree.ElementTree as xml

from ..faults import Fault

SVG = "{http://www.w3.org/2000/svg}"
SHAPES = {SVG + tag for tag in "path rect circle ellipse line polyline polygon text image use svg".split()}
GROUP = SVG + "g"
xml.register_namespace("", SVG[1:-1])
xml.register_namespace("xlink", "http://www.w3.org/1999/xlink")


def to_text(element):
    return xml.tostring(element, encoding="unicode")


def _drawn(parent):
    """Groups and shapes in the order of painting."""
    for child in parent:
        if child.tag == GROUP:
            yield child
            yield from _drawn(child)
        elif child.tag in SHAPES:
            yield child


class Drawing:
    """Shapes are known by their number in the order of painting."""

    def __init__(self, text, source):
        self.text = text
        try:
            self._root = xml.fromstring(text)
            box = [float(number) for number in self._root.get("viewBox", "").replace(",", " ").split()]
            self.size = float(self._root.get("width") or box[2]), float(self._root.get("height") or box[3])
            self._left, self._top, self._width, self._height = box or (0, 0, *self.size)
        except xml.ParseError as error:
            raise Fault(f"{source}:{error.position[0]}: {str(error).partition(':')[0]}") from None
        except (ValueError, IndexError):
            raise Fault(f"{source}:1: svg: needs a viewBox, or width and height as plain numbers") from None

    def to_pixels(self, value, axis):
        """From the file's own coordinates to reference pixels from the upper left corner."""
        start, extent = ((self._left, self._width), (self._top, self._height))[axis]
        return (value - start) * self.size[axis] / extent

    def shape_count(self):
        return sum(element.tag != GROUP for element in _drawn(self._root))

    def named_shapes(self):
        """The range of shapes that each id stands for."""
        named, count = {}, 0
        for element in _drawn(self._root):
            if element.get("id"):
                inside = sum(each.tag != GROUP for each in _drawn([element]))
                named[element.get("id")] = range(count, count + inside)
            count += element.tag != GROUP
        return named

    def only(self, kept):
        """The text with these shapes alone. The others move into <defs>, where <use> still finds them."""
        root = xml.fromstring(self.text)
        shapes = [element for element in _drawn(root) if element.tag != GROUP]
        hidden = xml.Element(SVG + "defs")
        _hide_all_but({shapes[number] for number in kept}, root, hidden)
        root.append(hidden)
        return to_text(root)


def _hide_all_but(kept, parent, hidden):
    for child in list(parent):
        inside = list(_drawn([child]))
        if inside and kept.isdisjoint(inside):
            parent.remove(child)
            hidden.append(child)
        elif child.tag == GROUP:
            _hide_all_but(kept, child, hidden)


def recolored(text, colours):
    table = {old.lower(): new for old, new in colours.items()}
    return re.sub(r"#[0-9a-fA-F]{6}\b", lambda found: table.get(found[0].lower(), found[0]), text)


def framed(text, size, window):
    """The text of a drawing that shows only this window (left, top, width, height in reference pixels) of another."""
    inner = xml.fromstring(text)
    inner.attrib.update(width=str(size[0]), height=str(size[1]))
    outer = xml.Element(SVG + "svg", viewBox=" ".join(map(str, window)), preserveAspectRatio="none")
    outer.append(inner)
    return to_text(outer)
