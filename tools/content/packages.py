"""Installs icons and fonts with npm into the cache, in the versions that package-lock.json pins."""
import json
import shutil
from pathlib import Path

from .cache import digest
from .faults import run

MANIFESTS = [Path(__file__).with_name(name) for name in ("package.json", "package-lock.json")]
ICON_PACKAGE = "@iconify-json/fluent-emoji"


class Packages:
    """Installs the packages when one of them is first needed."""

    def __init__(self, cache):
        self._cache = cache
        self.version = digest(*(file.read_bytes() for file in MANIFESTS))
        # Icons have a version of their own. Otherwise a new font would draw all icons again.
        self.icon_version = json.loads(MANIFESTS[1].read_bytes())["packages"][f"node_modules/{ICON_PACKAGE}"]["integrity"]

    def folder(self, package):
        return self._cache.get("packages", self.version, _install, MANIFESTS[0]) / "node_modules" / package

    def icons(self):
        """Returns a folder with one file for each icon. The file has the icon's name and holds its SVG elements, for a
        square of 32 x 32."""
        return self._cache.get("icons", self.icon_version, self._split_icons, ICON_PACKAGE)

    def _split_icons(self, folder):
        icons = json.loads((self.folder(ICON_PACKAGE) / "icons.json").read_bytes())
        bodies = {name: icon["body"] for name, icon in icons["icons"].items()}
        bodies.update({name: bodies[alias["parent"]] for name, alias in icons.get("aliases", {}).items()})
        for name, body in bodies.items():
            (folder / name).write_text(body, encoding="utf-8")


def _install(folder):
    for file in MANIFESTS:
        shutil.copy(file, folder)
    run("npm", "ci", "--ignore-scripts", "--no-audit", "--no-fund", cwd=folder)
