/*
 * Collects the properties of all sounds from the JSON indexes and offers them as assets. The
 * loader's functions all go through KnownClips, which keeps one catalogue per app and builds it
 * again when the version of the content files changes.
 */
#include "engine/audio/SoundClip.h"

#include "engine/files/ContentFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"

namespace {

struct Catalogue {
  std::map<std::string, SoundClip> clips;
  std::optional<int> version;
};

PerApp<Catalogue> catalogue;

// Returns all sounds in the game's index and in those of the open bundles.
const std::map<std::string, SoundClip>& KnownClips() {
  // An empty version equals no number, so the first call reads the indexes.
  if (catalogue->version == ContentFiles::Version()) return catalogue->clips;
  catalogue->version = ContentFiles::Version();
  catalogue->clips.clear();
  for (const std::string& index : ContentFiles::List("sounds", ".json")) {
    for (const Json::Node& entry : ContentFiles::ReadJson(index)) {
      SoundClip clip{.name = Strings::Lower(entry.Key())};
      clip.length = entry.Float("length", clip.length);
      clip.loop = entry.Bool("loop", clip.loop);
      clip.vary = entry.Float("vary", clip.vary);
      clip.loudness = entry.Float("loudness", clip.loudness);
      clip.gap = entry.Float("gap", clip.gap);
      for (const Json::Node& pitch : entry["rise"]) clip.rise.push_back(pitch.Float());
      // emplace keeps the first entry if two indexes list the same name.
      catalogue->clips.emplace(clip.name, clip);
    }
  }
  return catalogue->clips;
}

std::vector<std::string> KnownNames() {
  std::vector<std::string> names;
  for (const auto& [name, clip] : KnownClips()) names.push_back(name);
  return names;
}

}  // namespace

// Each load copies the clip, so a SoundClipPtr stays valid when KnownClips clears the catalogue.
const AssetKind SoundClip::kAsset(AssetLoader<SoundClip>{
    .name = "sound",
    .folder = "sounds",
    .extension = ".ogg",
    .load = [](const std::string& path) { return std::make_shared<const SoundClip>(KnownClips().at(path)); },
    .exists = [](const std::string& path) { return KnownClips().contains(path); },
    .paths = KnownNames});

bool SoundClip::IsCalled(std::string_view asked) const {
  const std::string_view whole = name;
  // Without a slash this is npos, and npos + 1 wraps round to 0, so both parts below are the whole
  // name.
  const size_t slash = whole.find('/');
  return Strings::EqualIgnoringCase(whole, asked) || Strings::EqualIgnoringCase(whole.substr(0, slash), asked) ||
         Strings::EqualIgnoringCase(whole.substr(slash + 1), asked);
}
