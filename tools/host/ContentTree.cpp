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

// Of a language's folder, what the build makes the list of languages from.
constexpr std::string_view kLanguageSource = "/language.json";
constexpr std::string_view kTerms = "content/terms/";
constexpr std::string_view kLanguages = "content/languages/";
constexpr size_t kPartDigest = 6;

bool IsForGames(std::string_view name) {
  return !name.ends_with(".md") && !name.ends_with(kLanguageSource) &&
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

void AddPrizes(ContentTree& tree, const std::string& name) {
  for (const Json::Node& sheet : Json::Parse(tree.Read(name))) {
    std::string& digest = tree.digests[Concat(name, "#", sheet["SheetName"].Text())];
    for (const Json::Node& member : sheet)
      digest += Concat(member.Key(), ":", Publication::DigestOf(member.ToText()).substr(0, kPartDigest), " ");
  }
}

void AddTexts(ContentTree& tree, const std::string& name) {
  const std::string owner = ContentTree::OwnerOfParts(name);
  const std::string language =
      owner == name ? "en" : name.substr(kLanguages.size(), name.find('/', kLanguages.size()) - kLanguages.size());
  for (const Json::Node& text : Json::Parse(tree.Read(name)))
    tree.digests[Concat(owner, "#", text.Key())] +=
        Concat(language, ":", Publication::DigestOf(text.ToText()).substr(0, kPartDigest), " ");
}

void AddParts(ContentTree& tree, const std::string& name) {
  if (name.ends_with("/AllEventRewardFile.json")) return AddPrizes(tree, name);
  if (ContentTree::OwnerOfParts(name).starts_with(kTerms)) AddTexts(tree, name);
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

std::string ContentTree::OwnerOfParts(const std::string& name) {
  const size_t folder = name.starts_with(kLanguages) ? name.find('/', kLanguages.size()) : name.npos;
  constexpr std::string_view kInside = "/terms/";
  if (folder == name.npos || name.compare(folder, kInside.size(), kInside) != 0) return name;
  return Concat(kTerms, name.substr(folder + kInside.size()));
}

std::string ContentTree::Read(const std::string& name) const {
  const auto file = files.find(name);
  return file == files.end() ? "" : ReadWholeFile(file->second).value_or("");
}
