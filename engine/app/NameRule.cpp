// A rule for the content check: a text that looks like the path of an asset must be one. Many assets are only named in
// such texts, because they are loaded when they are needed, for example the shop's pictures and the sounds of buttons.

#include <algorithm>
#include <set>

#include "engine/app/ContentCheck.h"
#include "engine/files/Assets.h"
#include "engine/json/Node.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Theme.h"

namespace {

// Skeletons are left out. Their names are relative paths, which were checked when the skeleton was read.
constexpr std::string_view kSkeletons = "/skeletons/";

std::vector<std::string> AllPaths() {
  std::vector<std::string> all;
  for (const AssetKind* const kind : AssetKind::All()) {
    if (kind != &detail::kTextAsset)
      std::ranges::move(detail::AssetPaths({kind, nullptr}, ""), std::back_inserter(all));
  }
  return all;
}

std::string FirstFolderOf(std::string_view path) { return std::string(path.substr(0, path.find('/'))); }

struct Folders {
  Folders() {
    for (const std::string& path : AllPaths()) {
      if (path.find('/') != path.npos) names.insert(FirstFolderOf(path));
    }
  }

  std::set<std::string> names;
};
PerApp<Folders> folders;

bool LooksLikeAPath(const std::string& text) {
  constexpr std::string_view kSigns = "/-_";
  const auto belongs = [&](char letter) { return std::isalnum(letter) || kSigns.find(letter) != kSigns.npos; };
  return text.find('/') != text.npos && text.back() != '/' && std::ranges::all_of(text, belongs) &&
         folders->names.contains(FirstFolderOf(text));
}

bool IsKnown(const std::string& text) {
  if (!Assets::KindOf(text).empty() || Theme::FindStyle(text)) return true;
  // The text may be the beginning of several names, such as "edge/carpet-".
  return text.ends_with('-') &&
         std::ranges::any_of(AllPaths(), [&](const auto& path) { return path.starts_with(text); });
}

void CheckNames(const Json::Node& node, Reading& faults) {
  const std::string& text = node.Text();
  const bool isObjectsName = node.Key() == "name";
  if (!isObjectsName && LooksLikeAPath(text) && !IsKnown(text)) {
    faults.Complain(node, NoSuchName(text, AllPaths(), text.substr(0, text.rfind('/') + 1)));
  }
  for (const Json::Node& part : node) CheckNames(part, faults);
}

const ContentRule kNamedAssetsExist([](const Json::Node& file, Reading& faults) {
  if (file.File().find(kSkeletons) == std::string_view::npos) CheckNames(file, faults);
});

}  // namespace
