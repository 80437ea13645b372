"""Reads an SVG drawing and cuts it into its named parts."""
import functools
import re
import xml.etree.ElementTree as xml

from ..faults import Fault

SVG = "{http://www.w3.org/2000/svg}"
SHAPES = {SVG + tag for tag in "path rect circle ellipse line polyline polygon text image use svg".split()}
GROUP = SVG + "g"
LINK = re.compile(r"""url\(\s*['"]?#([^)'"\s]+)|^#(.+)""")
xml.register_namespace("", SVG[1:-1])
xml.register_namespace("xlink", "http://www.w3.org/1999/xlink")


def to_text(element):
    return xml.tostring(element, encoding="unicode")


def _drawn(parent):
    """Yields all groups and shapes below this element, in the order in which they are painted."""
    for child in parent:
        if child.tag == GROUP:
            yield child
            yield from _drawn(child)
        elif child.tag in SHAPES:
            yield child


class Drawing:
    """Shapes are numbered in the order in which they are painted."""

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
        """Converts a coordinate of the file into reference pixels from the upper left corner. `axis` is 0 for x and 1
        for y."""
        start, extent = ((self._left, self._width), (self._top, self._height))[axis]
        return (value - start) * self.size[axis] / extent

    def shape_count(self):
        return len(self._shapes)

    def named_shapes(self):
        """Maps each id to the range of shapes that it contains."""
        named, count = {}, 0
        for element in _drawn(self._root):
            if element.get("id"):
                inside = sum(each.tag != GROUP for each in _drawn([element]))
                named[element.get("id")] = range(count, count + inside)
            count += element.tag != GROUP
        return named

    def only(self, kept):
        """Returns an SVG with only these shapes and what they refer to. So its text changes only if one of them
        changes."""
        shown = set()
        for number in kept:
            element = self._shapes[number]
            while element is not None and element not in shown:
                shown.add(element)
                element = self._parents.get(element)
        root = _pruned(self._root, shown)
        root.extend(list(self._root.iter(SVG + "style")))
        defs = xml.Element(SVG + "defs")
        defs.extend(self._referred_from(root))
        # It must come first: if two elements have the same id, the first one counts.
        root.insert(0, defs)
        return to_text(root)

    @functools.cached_property
    def _shapes(self):
        return [element for element in _drawn(self._root) if element.tag != GROUP]

    @functools.cached_property
    def _parents(self):
        return {child: parent for parent in self._root.iter() for child in parent}

    @functools.cached_property
    def _named(self):
        return {element.get("id"): element for element in reversed(list(self._root.iter()))}

    def _referred_from(self, root):
        found, waiting = {}, [root]
        while waiting:
            for name in _links(waiting.pop()):
                if name in self._named and name not in found:
                    found[name] = self._named[name]
                    waiting.append(found[name])
        return list(found.values())


def _pruned(group, shown):
    copy = xml.Element(group.tag, group.attrib)
    copy.extend([_pruned(child, shown) if child.tag == GROUP else child for child in group if child in shown])
    return copy


def _links(top):
    """Yields the ids that an element and everything below it refer to."""
    for element in top.iter():
        for value in (*element.attrib.values(), element.text or ""):
            if "#" in value:
                yield from (inside or whole for inside, whole in LINK.findall(value))


def recolored(text, colours):
    table = {old.lower(): new for old, new in colours.items()}
    return re.sub(r"#[0-9a-fA-F]{6}\b", lambda found: table.get(found[0].lower(), found[0]), text)
