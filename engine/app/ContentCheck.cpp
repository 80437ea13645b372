/*
 * Loads and builds the content of the running App and gathers what is wrong as faults, which
 * CheckContent takes from Fault and returns. ContentRule objects and RegisterRecord fill two
 * static lists beforehand, and the checks walk these lists. CheckContent first makes sure that the
 * files others refer to can be read, then lets one Checker go through the built-in content, and
 * then runs the rules for the content as a whole. After that it mounts the bundles one by one,
 * each with its own copy of that Checker.
 */
#include "engine/app/ContentCheck.h"

#include <algorithm>
#include <set>

#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/objects/TemplateBuilder.h"
#include "engine/run/Setup.h"

namespace {

// The path is only a view, so its text must live as long as the list. The type is a function, so
// the record type isn't asked for until CheckRecords runs.
struct CheckedRecord {
  std::string_view path;
  const RecordType& (*type)();
};

// The list is created at the first call. Static objects in other source files may therefore
// register in it before main, in whatever order they are initialised.
std::vector<CheckedRecord>& CheckedRecords() {
  static std::vector<CheckedRecord> records;
  return records;
}

struct Rules {
  std::vector<void (*)(Reading&)> ofAll;
  std::vector<void (*)(const Json::Node&, Reading&)> ofFiles;
};

// Local for the same reason as the list of records: a ContentRule at namespace scope may be
// constructed before any other static of this file.
Rules& AllRules() {
  static Rules rules;
  return rules;
}

// Other files refer to entries in these folders. If a file here can't be read, nothing else is checked. Otherwise each
// reference to its entries would be reported too.
constexpr std::string_view kLookedUp[] = {"settings/", "terms/", "collections/", "templates/"};

// Goes on after the first unreadable file, so one run reads them all. Files that lie in no folder
// count as looked up too.
bool CanBeLookedUp() {
  bool areWhole = true;
  for (const std::string& file : ContentFiles::List("", ".json")) {
    const auto isIn = [&](std::string_view folder) { return file.starts_with(folder); };
    const bool isLookedUp = file.find('/') == file.npos || std::ranges::any_of(kLookedUp, isIn);
    if (isLookedUp && ContentFiles::ReadJson(file).IsNull()) areWhole = false;
  }
  return areWhole;
}

// Builds into a scene of its own and removes it at once. No frame runs between two builds, so the
// last three calls do what App::Step would otherwise do later, and the next build can use the same
// scene name again.
void Build(const Template& source, const AssetKind& kind) {
  constexpr std::string_view kScene = "content check";
  Scene& scene = Scenes::Create(kScene);
  if (&kind == &Template::kSceneAsset) {
    TemplateBuilder(source.Plan(false), scene).Finish();
  } else {
    TemplateBuilder(source.Plan(false), &GameObject::CreateAsleep("", scene)).Finish();
  }
  Scenes::Unload(kScene);
  Lifecycle::FinishDoomed();
  Scenes::FreeUnloaded();
}

// Remembers which files it has checked. After a bundle has been mounted, a copy of the Checker checks only the new
// files.
class Checker {
 public:
  void CheckNew() {
    for (const AssetKind* const kind : AssetKind::All()) {
      if (!kind->isLarge) CheckKind(*kind);
    }
    for (const CheckedRecord& record : CheckedRecords()) CheckRecords(record);
    for (const std::string& file : ContentFiles::List("", ".json")) {
      // The null type keeps these entries apart from those of the asset kinds. A file that was
      // already loaded as an asset still gets its turn with the rules.
      if (!IsNew(nullptr, file)) continue;
      const Json::Node content = ContentFiles::ReadJson(file);
      Reading faults(Reading::Strict);
      for (const auto rule : AllRules().ofFiles) rule(content, faults);
      faults.ReportFaults();
    }
  }

 private:
  // Asking also marks the pair as seen, so a second call with the same type and path returns
  // false.
  bool IsNew(const void* type, std::string_view path) { return seen.emplace(type, path).second; }

  void CheckKind(const AssetKind& kind) {
    const bool isTemplate = &kind == &Template::kAsset || &kind == &Template::kSceneAsset;
    for (const std::string& path : detail::AssetPaths({&kind, nullptr}, "")) {
      if (!IsNew(&kind, path)) continue;
      const std::shared_ptr<void> asset = detail::LoadAsset({&kind, nullptr}, path);
      // The cast relies on isTemplate, which is true just for the two kinds whose assets are
      // Templates.
      if (asset && isTemplate) Build(*static_cast<const Template*>(asset.get()), kind);
    }
  }

  void CheckRecords(const CheckedRecord& record) {
    const detail::AssetType type{nullptr, &record.type()};
    const std::vector<std::string> paths =
        record.path.ends_with('/') ? detail::AssetPaths(type, record.path) : std::vector{std::string(record.path)};
    for (const std::string& path : paths) {
      // The order matters. IsNew comes first, so a missing file is marked as seen too, and the
      // copies for bundles don't report it again. A file that exists but can't be loaded isn't
      // called missing.
      if (!IsNew(type.record, path) || detail::LoadAsset(type, path) || detail::AssetExists(type, path)) continue;
      Fault::Report(Concat("CHECK_CONTENT names \"", path, "\", but there is no such file"));
    }
  }

  std::set<std::pair<const void*, std::string>> seen;
};

}  // namespace

ContentRule::ContentRule(void (*check)(Reading& faults)) { AllRules().ofAll.push_back(check); }

ContentRule::ContentRule(void (*checkFile)(const Json::Node& file, Reading& faults)) {
  AllRules().ofFiles.push_back(checkFile);
}

bool detail::RegisterRecord(std::string_view path, const RecordType& (*type)()) {
  CheckedRecords().push_back({path, type});
  return true;
}

// With the folder "edge/", the search for another slash starts at position 5. "edge/carpet" is
// listed, but "edge/old/carpet" has a slash at 8 and is left out.
std::string NoSuchName(std::string_view written, const std::vector<std::string>& known, std::string_view folder) {
  std::string remedy = Strings::Suggestion(written, known);
  if (remedy.empty()) {
    std::vector<std::string> neighbours;
    const auto isInIt = [&](const std::string& name) {
      return name.starts_with(folder) && name.find('/', folder.size()) == name.npos;
    };
    std::ranges::copy_if(known, std::back_inserter(neighbours), isInIt);
    if (!neighbours.empty()) remedy = Concat("; known are ", Strings::Join(neighbours, ", "));
  }
  return Concat("there is no \"", written, "\"", remedy);
}

std::vector<std::string> CheckContent(const std::vector<std::filesystem::path>& bundles) {
  if (!CanBeLookedUp()) return Fault::Take();
  Checker builtIn;
  builtIn.CheckNew();
  Reading faults(Reading::Strict);
  // These rules run before any bundle is mounted, so they judge the built-in content alone.
  for (const auto rule : AllRules().ofAll) rule(faults);
  faults.ReportFaults();
  for (const std::filesystem::path& bundle : bundles) {
    if (!ContentFiles::Mount(bundle)) Fault::Report(Concat(bundle.string(), ": cannot be mounted"));
    // The copy starts with the built-in files as seen and is then dropped. A path that occurs in
    // two bundles is thus checked in both.
    Checker(builtIn).CheckNew();
    ContentFiles::Unmount(bundle);
  }
  return Fault::Take();
}

std::vector<std::filesystem::path> PackedBundles() {
  std::vector<std::filesystem::path> bundles;
  std::error_code missing;
  // With the error code, a missing folder gives an empty range instead of an exception.
  for (const auto& item :
       std::filesystem::recursive_directory_iterator(Setup::ProjectFolder() / "build" / "server", missing)) {
    // Only the last extension is cut off: "maps.zip.sum" stands for the bundle "maps.zip" beside
    // it.
    if (item.path().extension() == ".sum") bundles.push_back(item.path().parent_path() / item.path().stem());
  }
  std::ranges::sort(bundles);
  return bundles;
}
