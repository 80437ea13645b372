#include "engine/files/Assets.h"

#include <algorithm>
#include <map>
#include <optional>

#include "engine/files/ContentFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"
#include "engine/time/Clock.h"

using detail::AssetType;

namespace {

constexpr std::string_view kPrefixFile = "settings/paths.json";
constexpr std::string_view kTextExtensions[] = {".txt", ".json", ".csv", ".xml"};
constexpr double kWatchSeconds = 1;

struct Entry {
  std::shared_ptr<void> asset;
  bool loading = false;
};

// All loaded assets of one kind, or all loaded records of one C++ type.
struct Shelf {
  AssetType type;
  StringMap<Entry> entries;
  // Maps each path, as a caller has written it, to the asset's key in `entries`.
  StringMap<std::string> keys;
};

struct Loaded {
  std::weak_ptr<void> asset;
  std::string path;
};

struct State {
  std::map<const void*, Shelf> shelves;
  std::unordered_map<const void*, Loaded> loaded;
  // From settings/paths.json, in lower case. If two prefixes fit a path, the longer one comes first in this order.
  std::map<std::string, std::string, std::greater<>> prefixes;
  int version = -1;
  double nextWatch = 0;
};

PerApp<State> state;

std::string_view FolderOf(AssetType type) { return type.kind ? type.kind->folder : ""; }

std::string_view ExtensionOf(AssetType type) { return type.kind ? type.kind->extension : ".json"; }

std::string FileOf(AssetType type, std::string_view key) {
  return Concat(FolderOf(type), FolderOf(type).empty() ? "" : "/", key, ExtensionOf(type));
}

bool IsHeavy(const AssetKind& kind) { return kind.isLarge && &kind != &detail::kTextAsset; }

std::string TextFileOf(const std::string& key) {
  for (const std::string_view extension : kTextExtensions) {
    if (ContentFiles::Exists(Concat(key, extension))) return Concat(key, extension);
  }
  return {};
}

std::vector<std::string> TextPaths() {
  std::vector<std::string> paths;
  for (const std::string_view extension : kTextExtensions) {
    for (const std::string& file : ContentFiles::List("", extension)) paths.push_back(file.substr(0, file.rfind('.')));
  }
  return paths;
}

void ReadStrictly(const RecordType& type, void* record, const Json::Node& node, std::string_view place) {
  Reading reading(Reading::Strict);
  type.value->Read(record, node, reading);
  reading.ReportFaults();
  Fault::Guard(place, "AfterLoad", [&] { type.afterLoad(record); });
}

void ReadPrefixes() {
  state->prefixes.clear();
  std::map<std::string, std::string> written;
  Reading reading(Reading::Strict);
  ReadValue(written, ContentFiles::ReadJson(kPrefixFile), reading);
  reading.ReportFaults();
  for (const auto& [prefix, folder] : written) state->prefixes[Strings::Lower(prefix)] = Strings::Lower(folder);
}

// Brings a loaded asset up to date after files have changed. Returns false if it must be dropped, so that the next Load
// reads it again.
bool Renew(AssetType type, const std::string& key, const Entry& entry, const std::vector<std::string>& changed) {
  if (entry.loading) return true;
  const std::string file = FileOf(type, key);
  const bool itself = std::ranges::count(changed, file) > 0;
  if (type.kind) {
    // A picture that is in use stays, unless its own file has changed. Every other asset is dropped, because it may
    // have been made from several files. Example: a template also depends on the one that it names in "from".
    return IsHeavy(*type.kind) && !itself && entry.asset.use_count() > 1;
  }
  if (!itself) return true;
  if (!entry.asset || !ContentFiles::Exists(file)) return false;
  ReadStrictly(*type.record, entry.asset.get(), ContentFiles::ReadJson(file), file);
  return true;
}

void FollowFiles() {
  if (std::exchange(state->version, ContentFiles::Version()) == ContentFiles::Version()) return;
  ReadPrefixes();
  for (auto& [id, shelf] : state->shelves) shelf.keys.clear();
  const std::vector<std::string> changed = ContentFiles::TakeChanged();
  if (changed.empty()) return;
  for (auto& [id, shelf] : state->shelves) {
    // Updating a record may load other records and add entries, so loop over a copy of the keys.
    std::vector<std::string> keys;
    for (const auto& [key, entry] : shelf.entries) keys.push_back(key);
    for (const std::string& key : keys) {
      if (!Renew(shelf.type, key, shelf.entries[key], changed)) shelf.entries.erase(key);
    }
  }
  for (const std::string& file : changed) Assets::OnFileChanged.Raise(file);
}

// Returns the keys that a path may mean, the likeliest first. Prefixes are replaced as in settings/paths.json. Keys
// don't contain the kind's folder, but paths may: "templates/Popups/LivesPopup" also means the template
// "popups/livespopup".
std::vector<std::string> Candidates(AssetType type, std::string_view path) {
  std::vector<std::string> candidates{Strings::Lower(path)};
  for (const auto& [prefix, folder] : state->prefixes) {
    if (!candidates.front().starts_with(prefix)) continue;
    candidates.insert(candidates.begin(), folder + candidates.front().substr(prefix.size()));
    break;
  }
  const std::string folder = Concat(FolderOf(type), "/");
  for (size_t i = candidates.size(); i-- > 0;) {
    if (!candidates[i].starts_with(folder)) continue;
    candidates.insert(candidates.begin() + i, candidates[i].substr(folder.size()));
  }
  return candidates;
}

Shelf& ShelfOf(AssetType type) {
  FollowFiles();
  const void* const id = type.kind ? static_cast<const void*>(type.kind) : type.record;
  Shelf& shelf = state->shelves[id];
  shelf.type = type;
  return shelf;
}

// Returns the asset's key in `shelf.entries`, or an empty text if there is no such asset.
std::string KeyOf(Shelf& shelf, std::string_view path) {
  if (const auto known = shelf.keys.find(path); known != shelf.keys.end()) return known->second;
  const AssetType type = shelf.type;
  for (const std::string& key : Candidates(type, path)) {
    const bool exists =
        type.kind && type.kind->exists ? type.kind->exists(key) : ContentFiles::Exists(FileOf(type, key));
    if (exists) return shelf.keys[std::string(path)] = key;
  }
  return {};
}

void Fill(Entry& entry, AssetType type, const std::string& key) {
  const std::string file = FileOf(type, key);
  if (type.kind && type.kind->load) {
    Fault::Guard(file, "loading", [&] { entry.asset = std::const_pointer_cast<void>(type.kind->load(key)); });
    return;
  }
  const RecordType* const record = type.kind ? type.kind->record : type.record;
  if (!record) return Fault::Report(Concat(file, ": the kind \"", type.kind->name, "\" has no way to be loaded"));
  const Json::Node node = ContentFiles::ReadJson(file);
  if (node.IsNull()) return;
  const std::shared_ptr<void> made = record->make();
  // Store a record before it is read, so that records can refer to each other in a circle. Other assets must not do
  // that: shared pointers in a circle would never be freed.
  if (!type.kind) entry.asset = made;
  ReadStrictly(*record, made.get(), node, file);
  entry.asset = made;
}

void ComplainOfPath(AssetType type, const Json::Node& path, Reading& reading) {
  // The file exists, so it must be broken. That has been reported already, with its file and line.
  if (detail::AssetExists(type, path.Text())) return;
  reading.Complain(path, Concat("no such ", type.kind ? type.kind->name : "file", " \"", path.Text(), "\"",
                                Strings::Suggestion(path.Text(), detail::AssetPaths(type, ""))));
}

}  // namespace

const AssetKind detail::kTextAsset(AssetLoader<std::string>{
    .name = "text",
    .load = [](const std::string& path) -> std::shared_ptr<const std::string> {
      std::optional<std::string> text = ContentFiles::Read(TextFileOf(path));
      return text ? std::make_shared<const std::string>(std::move(*text)) : nullptr;
    },
    .exists = [](const std::string& path) { return !TextFileOf(path).empty(); },
    .paths = TextPaths,
    .isLarge = true});

Event<const std::string&> Assets::OnFileChanged;

std::shared_ptr<void> detail::LoadAsset(AssetType type, std::string_view path) {
  Shelf& shelf = ShelfOf(type);
  const std::string key = KeyOf(shelf, path);
  if (key.empty()) return nullptr;
  const auto [place, isNew] = shelf.entries.try_emplace(key);
  Entry& entry = place->second;
  if (!isNew) return entry.asset;
  entry.loading = true;
  Fill(entry, type, key);
  entry.loading = false;
  if (entry.asset) state->loaded[entry.asset.get()] = {entry.asset, key};
  return entry.asset;
}

void detail::LoadAssetLater(AssetType type, std::string_view path, std::function<void(std::shared_ptr<void>)> answer) {
  const auto finish = [type, path = std::string(path), answer = std::move(answer)] { answer(LoadAsset(type, path)); };
  const std::string key = KeyOf(ShelfOf(type), path);
  if (key.empty() || !type.kind || !type.kind->prepare) return Workers::RunLater(finish);
  // `prepare` may call back at once, but LoadLater promises an answer in a later frame.
  type.kind->prepare(key, [finish, asked = Clock::Frame()] {
    if (Clock::Frame() == asked) return Workers::RunLater(finish);
    finish();
  });
}

bool detail::AssetExists(AssetType type, std::string_view path) { return !KeyOf(ShelfOf(type), path).empty(); }

bool detail::IsAssetBeingLoaded(AssetType type, std::string_view path) {
  Shelf& shelf = ShelfOf(type);
  const auto found = shelf.entries.find(KeyOf(shelf, path));
  return found != shelf.entries.end() && found->second.loading;
}

std::vector<std::string> detail::AssetPaths(AssetType type, std::string_view folder) {
  FollowFiles();
  const size_t folderLength = FolderOf(type).empty() ? 0 : FolderOf(type).size() + 1;
  const std::string asked = Concat(folder, folder.empty() || folder.ends_with('/') ? "" : "/");
  std::map<std::string, std::string> found;
  for (const std::string& prefix : Candidates(type, asked)) {
    if (type.kind && type.kind->paths) {
      for (const std::string& path : type.kind->paths()) {
        if (Strings::Lower(path).starts_with(prefix)) found.emplace(Strings::Lower(path), path);
      }
    } else {
      const std::string place = Concat(FolderOf(type), folderLength > 0 ? "/" : "", prefix);
      for (const std::string& file : ContentFiles::List(place, ExtensionOf(type))) {
        const std::string path = file.substr(folderLength, file.size() - folderLength - ExtensionOf(type).size());
        found.emplace(Strings::Lower(path), path);
      }
    }
    if (!found.empty()) break;
  }
  std::vector<std::string> paths;
  for (auto& [lower, path] : found) paths.push_back(std::move(path));
  return paths;
}

std::shared_ptr<const void> detail::ReadAsset(const AssetKind& kind, const Json::Node& node, Reading& reading) {
  if (!node.IsText() && kind.record) {
    const std::shared_ptr<void> made = kind.record->make();
    kind.record->value->Read(made.get(), node, reading);
    kind.record->afterLoad(made.get());
    return made;
  }
  if (!node.IsText()) {
    reading.Complain(node, Concat("expected the path of a ", kind.name));
    return nullptr;
  }
  if (node.Text().empty()) return nullptr;
  if (std::shared_ptr<void> asset = LoadAsset({&kind, nullptr}, node.Text())) return asset;
  ComplainOfPath({&kind, nullptr}, node, reading);
  return kind.placeholder ? kind.placeholder() : nullptr;
}

std::shared_ptr<void> detail::ReadRecord(const RecordType& type, const Json::Node& path, Reading& reading) {
  if (path.Text().empty()) return nullptr;
  std::shared_ptr<void> record = LoadAsset({nullptr, &type}, path.Text());
  if (!record) ComplainOfPath({nullptr, &type}, path, reading);
  return record;
}

std::string_view Assets::KindOf(std::string_view path) {
  for (const AssetKind* const kind : AssetKind::All()) {
    if (kind != &detail::kTextAsset && detail::AssetExists({kind, nullptr}, path)) return kind->name;
  }
  return Exists<std::string>(path) ? detail::kTextAsset.name : "";
}

std::string Assets::PathOf(const void* asset) {
  const auto found = state->loaded.find(asset);
  return found == state->loaded.end() || found->second.asset.expired() ? "" : found->second.path;
}

void Assets::FreeUnused() {
  // Free pictures last, because unused assets such as clip sets may still hold them.
  for (const bool heavy : {false, true}) {
    for (auto& [id, shelf] : state->shelves) {
      const AssetKind* const kind = shelf.type.kind;
      if (!kind || IsHeavy(*kind) != heavy) continue;
      std::erase_if(shelf.entries,
                    [](const auto& entry) { return !entry.second.loading && entry.second.asset.use_count() == 1; });
    }
  }
  std::erase_if(state->loaded, [](const auto& entry) { return entry.second.asset.expired(); });
}

void Assets::ReloadChanged() {
  ContentFiles::Refresh();
  FollowFiles();
}

void Assets::Watch() {
  if (Clock::SinceStart() < state->nextWatch) return;
  state->nextWatch = Clock::SinceStart() + kWatchSeconds;
  if (ContentFiles::MayHaveChanged()) ReloadChanged();
}
