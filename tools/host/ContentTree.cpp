#include "tools/host/ContentTree.h"

#include <algorithm>
#include <array>

#include "engine/bundles/Publication.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "tools/host/KnownDigests.h"

namespace fs = std::filesystem;

namespace {

// What only the content road or the server reads.
constexpr auto kSources = std::to_array<std::string_view>(
    {"art/", "sound/", "bundles/", "server/", "levels/", "story/", "episodes/", "tiles/", "tilematch/", "community/",
     "fonts.json", "credits.txt", "settings/server.json", "settings/document-rules.json", "settings/accounts.json",
     "settings/translation-tool.json"});

constexpr size_t kPartDigest = 6;

bool IsForGames(std::string_view name) {
  return !name.ends_with(".md") &&
         std::ranges::none_of(kSources, [&](std::string_view source) { return name.starts_with(source); });
}

bool IsCode(std::string_view name) { return name.ends_with(".cpp") || name.ends_with(".h"); }

template <class Test>
void AddFolder(ContentTree& tree, const fs::path& folder, const std::string& prefix, Test wanted) {
  std::error_code missing;
  for (const auto& entry : fs::recursive_directory_iterator(folder, missing)) {
    const std::string name = entry.path().lexically_relative(folder);
    const bool isHidden = name.starts_with('.') || name.find("/.") != name.npos;
    if (!isHidden && entry.is_regular_file() && wanted(name)) tree.files.emplace(prefix + name, entry.path());
  }
}

void AddParts(ContentTree& tree, const std::string& name) {
  const bool isPrizes = name.ends_with("/AllEventRewardFile.json");
  if (!isPrizes && !name.starts_with("content/terms/")) return;
  for (const Json::Node& part : Json::Parse(tree.Read(name))) {
    const std::string& title = isPrizes ? part["SheetName"].Text() : part.Key();
    std::string& digest = tree.digests[Concat(name, "#", title)];
    for (const Json::Node& member : part)
      digest += Concat(member.Key(), ":", Publication::DigestOf(member.ToText()).substr(0, kPartDigest), " ");
  }
}

}  // namespace

ContentTree::Places ContentTree::Places::Of(const fs::path& checkout) {
  return {{checkout / "content", checkout / "build/content"}, {checkout / "build/server"}, checkout};
}

ContentTree ContentTree::Scan(const Places& places) {
  ContentTree tree;
  for (const fs::path& folder : places.content) AddFolder(tree, folder, "content/", IsForGames);
  for (const fs::path& folder : places.server)
    AddFolder(tree, folder, "server/", [](const std::string&) { return true; });
  for (const char* const part : {"engine", "game"})
    AddFolder(tree, places.program / part, Concat("program/", part, "/"), IsCode);
  KnownDigests known(Setup::ProjectFolder() / "build/serve/digests.txt");
  for (const auto& [name, place] : tree.files) {
    tree.digests[name] = known.Of(place);
    AddParts(tree, name);
  }
  return tree;
}

ContentTree::Digests ContentTree::Parse(std::string_view text) {
  Digests digests;
  for (const Json::Node& entry : Json::Parse(text)) digests[entry.Key()] = entry.Text();
  return digests;
}

std::string ContentTree::ToText(const Digests& digests) {
  Json::Node list = Json::Node::Object();
  for (const auto& [name, digest] : digests) list.Append(name, digest);
  return list.ToText();
}

std::string ContentTree::Read(const std::string& name) const {
  const auto file = files.find(name);
  return file == files.end() ? "" : ReadWholeFile(file->second).value_or("");
}
