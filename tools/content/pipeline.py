"""Runs all steps that turn a content folder into the files of the build folder."""
import contextlib

from .art.atlas import pack_atlases
from .art.catalogue import read_sprites
from .art.studio import Studio
from .bundles import Bundle
from .community import community_files
from .community_chat import chat_files
from .countries import country_files
from .credits import credits_text
from .episodes.files import episode_files
from .eventfiles import event_files
from .faults import Faults
from .fonts import font_files, read_fonts
from .languages.language import language_files
from .levels.files import level_files
from .lipstick.handwriting import handwriting_licences
from .lipstick.scrawls import scrawls
from .output import files_below
from .packages import Packages
from .phrases import phrase_files
from .served import check_served
from .sound.catalogue import gather_sounds, start_sounds
from .story.files import story_files
from .tilematch import tilematch_files
from .tray import tray_files


class Pipeline:
    def __init__(self, source, cache):
        self._source = source
        self._cache = cache
        self._packages = Packages(cache)
        self._fonts = read_fonts(source / "fonts.json", self._packages)
        self._studio = Studio(cache, self._packages, [font for font in self._fonts if not font.of_system])
        self._faults = Faults()
        self._sprite_names = set()

    def make(self):
        """Returns all files by their paths below the build folder. Each has its bytes, or its path in the cache."""
        with contextlib.closing(self._studio):
            return self._make()

    def _make(self):
        written = scrawls(self._source, self._packages, self._cache, self._studio.painters, self._faults)
        content = self._media(self._source, "", "index", written)
        if self._fonts:
            content.update({**font_files(self._fonts), **phrase_files(self._packages)})
        content["credits.txt"] = credits_text(self._fonts, handwriting_licences(self._packages) if written else {})
        server = self._server_files()
        bundles = {folder.name: self._bundle_media(folder) for folder in sorted(self._source.glob("bundles/*")) if folder.is_dir()}
        with self._faults:
            episode_files(self._source, content, bundles, self._faults)
        for name, made in bundles.items():
            with self._faults:
                server.update(Bundle(self._source / "bundles" / name).published(made, self._cache))
        with self._faults:
            for name, file in level_files(self._source).items():
                (server if name.startswith("server/") else content)[name.removeprefix("server/")] = file
        with self._faults:
            check_served(self._source)
            server.update(event_files(self._source))
        with self._faults:
            content.update(tray_files(self._source))
        with self._faults:
            content.update(story_files(self._source, self._sprite_names))
        with self._faults:
            content.update({**language_files(self._source), **country_files(self._source)})
        with self._faults:
            content.update(tilematch_files(self._source))
        with self._faults:
            village = community_files(self._source)
            content.update({**village, **chat_files(self._source, village)})
        self._faults.stop_if_any()
        return {**{f"content/{name}": file for name, file in content.items()},
                **{f"server/{name}": file for name, file in server.items()}}

    def _media(self, folder, atlas_prefix, sound_index, more_pictures=()):
        """Makes the atlases and sounds of the game itself or of a bundle."""
        sounds = start_sounds(folder / "sound", self._source / "sound", self._cache, self._faults)
        recipes = read_sprites(folder, self._faults)
        self._sprite_names.update(recipe.name for recipe in recipes)
        pictures = [*self._studio.render_all(recipes, self._faults), *more_pictures]
        return {**pack_atlases(pictures, atlas_prefix, self._cache, self._faults),
                **gather_sounds(sounds, sound_index, self._faults)}

    def _bundle_media(self, folder):
        label = f"bundle-{folder.name.lower()}"
        return self._media(folder, f"{label}-", label)

    def _server_files(self):
        """Returns the files of content/server/. Drawings are also offered as PNG pictures, because the repository holds
        no pictures that can be made."""
        folder, files = self._source / "server", {}
        for file in files_below(folder):
            name = file.relative_to(folder)
            files[name.as_posix()] = file.read_bytes()
            if file.suffix == ".svg":
                with self._faults:
                    files[name.with_suffix(".png").as_posix()] = self._studio.render_file(file)
        return files
