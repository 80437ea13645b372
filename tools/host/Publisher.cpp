#include "tools/host/Publisher.h"

#include <algorithm>
#include <charconv>

#include "engine/json/Json.h"

namespace {

constexpr std::string_view kContent = "content/";
constexpr std::string_view kServer = "server/";
constexpr std::string_view kProgram = "program/";
constexpr const char* kSum = ".sum";
constexpr std::string_view kTerms = "content/terms/";
constexpr std::string_view kLanguages = "content/languages/";
constexpr std::string_view kPictures = "content/atlases/";
// Which sprite is in which of them: it changes with them.
constexpr std::string_view kPictureNames = "content/atlases/names.txt";
constexpr int64_t kMostMegabytes = 50;
constexpr int64_t kMegabyte = 1'000'000;

// What stands between the two is what the phrase speaks of; the first that fits holds.
struct Naming {
  std::string_view before;
  std::string_view after;
  std::string_view phrase;
};
constexpr Naming kNamings[] = {
    {"/ScriptableLevels/0-999/Master_", "_", "level {}"},
    {"/ScriptableLevels/LevelInfoCollection.json", "", "the list of levels"},
    {"/LevelData/A/Level", ".", "level {}, as the server tunes it"},
    {"content/collections/Settings.json", "", "the tuning sheet"},
    {kPictures, ".", "pictures {}"},
    {"content/DM_Level/Level", ".", "level {} of the tray game"},
    {"/collections/schedules/", ".", "{}: when it runs"},
    {"/AllEventRewardFile.json#", "", "{}: its prizes"},
    {"/Session_Time_Wise_Event.json", "", "the order in which events show"},
    {"content/settings/store.json", "", "the shop: its prices"},
    {"content/collections/Products.json", "", "the shop: what its packs hold"},
    {"content/templates/Popups/Shop_PopUp.json", "", "the shop: its shelves"},
    {"content/templates/dailytasks/tasks.json", "", "the daily tasks"},
    {"content/collections/Achievements.json", "", "the achievements"},
    {"content/collections/Quests.json", "", "the story: its tasks"},
    {"content/collections/StoryQuests.json", "", "the story: its tasks"},
    {"content/collections/StoryTasks.json", "", "the story: its tasks"},
    {"content/collections/Cutscenes/", "", "the story: its scenes"},
    {"content/collections/DialoguesData/", "", "the story: its scenes"},
    {"content/collections/tilematch/", "", "the levels of the tile game"},
    {kTerms, "", "text \"{}\""},
    {kLanguages, "/", "the language {}"},
    {"server/tandrel/tilvessa/android/", "", "{}"},
    {"server/tandrel/tilvessa/ios/", "", "{}"},
};

// What travels also when code has changed, unless it is this code; all else would need a look at both.
struct Reader {
  std::string_view content;
  std::string_view code;
};
constexpr std::string_view kNoCode = "-";
constexpr Reader kPlainData[] = {
    {"content/collections/ScriptableLevels/", "game/board/core/kinds/"},
    {"content/collections/Settings.json", kNoCode},
    {"content/DM_Level/", kNoCode},
    {"content/collections/schedules/", kNoCode},
    {"content/settings/remote-config.json", kNoCode},
    {kTerms, "game/shell/localisation/TermStore"},
    {kServer, kNoCode},
};

const std::string& At(const ContentTree::Digests& digests, const std::string& name) {
  static const std::string kNone;
  const auto found = digests.find(name);
  return found == digests.end() ? kNone : found->second;
}

// What changes only together with something that is told.
bool IsCompanion(std::string_view name) { return name.ends_with(kSum) || name == kPictureNames; }

bool IsPart(std::string_view name) { return name.find('#') != name.npos; }

std::string Phrase(const std::string& name) {
  if (name.starts_with(kTerms) && !IsPart(name)) return "the English texts";
  for (const Naming& naming : kNamings) {
    const size_t found = name.find(naming.before);
    if (found == name.npos) continue;
    std::string_view rest = std::string_view(name).substr(found + naming.before.size());
    if (!naming.after.empty()) rest = rest.substr(0, rest.find(naming.after));
    if (IsPart(rest)) rest = rest.substr(rest.find('#') + 1);
    // The pages of one group of pictures are one thing.
    if (naming.before == kPictures) rest = rest.substr(0, rest.find_last_not_of("-0123456789") + 1);
    return Strings::Replace(naming.phrase, "{}", rest);
  }
  return name.substr(name.find('/') + 1);
}

// " (de)" for a text of which only that language has changed. Empty when languages have only come or gone.
std::string ChangedLanguages(const std::string& before, const std::string& now) {
  std::vector<std::string> languages;
  for (const std::string& entry : Strings::Split(now, ' ')) {
    const std::string language = entry.substr(0, entry.find(':') + 1);
    if (language.empty() || Concat(" ", before).find(Concat(" ", language)) == std::string::npos) continue;
    if (before.find(entry) == before.npos) languages.push_back(entry.substr(0, entry.find(':')));
  }
  return languages.empty() ? "" : Concat(" (", Strings::Join(languages, ", "), ")");
}

// The names that the two do not have alike.
std::set<std::string> Differences(const ContentTree::Digests& before, const ContentTree::Digests& now) {
  std::set<std::string> names;
  for (const auto& [name, digest] : before) {
    if (At(now, name) != digest) names.insert(name);
  }
  for (const auto& [name, digest] : now) {
    if (!before.contains(name)) names.insert(name);
  }
  return names;
}

}  // namespace

Publisher::Publisher(DocumentStore& store, ContentTree given, std::string program, Json::Node bundles)
    : store(store),
      tree(std::move(given)),
      program(std::move(program)),
      bundles(std::move(bundles)),
      state(PublishedFiles::State::Read(store)) {}

bool Publisher::IsOlder(std::string_view version, std::string_view than) {
  const auto numbersOf = [](std::string_view text) {
    std::vector<int> numbers;
    for (const std::string& part : Strings::Split(text, '.')) numbers.push_back(Json::Node(part).Int());
    return numbers;
  };
  return numbersOf(version) < numbersOf(than);
}

void Publisher::NoteProgram() {
  const std::string list = PublishedFiles::Put(store, ContentTree::ToText(tree.digests));
  Replace({.program = program, .installed = list, .published = list}, {});
}

Publisher::Report Publisher::Publish() {
  installed = ContentTree::Parse(PublishedFiles::Get(store, state.installed).value_or(""));
  published = ContentTree::Parse(PublishedFiles::Get(store, state.published).value_or(""));
  if (installed.empty() || published.empty()) throw std::runtime_error("The database has lost what was published.");
  for (const std::string& name : Differences(installed, tree.digests)) {
    if (name.starts_with(kProgram)) changedCode.push_back(name.substr(kProgram.size()));
  }
  offer = Offer();
  Report report{TellChanges(), TellWaiting()};
  if (report.published.empty()) return report;

  PublishedFiles::State next = state;
  const Publication publication = Gather();
  for (const auto& [name, file] : publication.files) Upload(Concat(kContent, name));
  next.served.clear();
  for (const std::string& name : Differences(installed, offer)) {
    if (!name.starts_with(kServer) || IsPart(name) || !offer.contains(name)) continue;
    Upload(name);
    next.served[name.substr(kServer.size())] = offer.at(name);
  }
  next.published = PublishedFiles::Put(store, ContentTree::ToText(offer));
  next.current = PublishedFiles::Put(store, Json::Write(publication));
  Replace(next, RaiseBundleVersions());
  return report;
}

void Publisher::Upload(const std::string& name) const {
  if (PublishedFiles::Put(store, tree.Read(name)) != At(tree.digests, name))
    throw std::runtime_error(Concat(Phrase(name), " has changed in this moment. Run it again."));
}

void Publisher::Replace(const PublishedFiles::State& next, std::vector<DocumentWrite> more) {
  std::set<std::string> unused = FilesOf(state);
  for (const std::string& digest : FilesOf(next)) unused.erase(digest);
  more.push_back({WriteKind::Set, PublishedFiles::State::kPath, next.ToFields()});
  const std::optional<CloudResult> result =
      store.Commit({.writes = std::move(more), .expected = {{PublishedFiles::State::kPath, state.documentVersion}}});
  if (!result) throw std::runtime_error("Somebody else has published in this moment. Run it again.");
  if (result != CloudResult::Done) throw std::runtime_error("The database does not take it.");
  for (const std::string& digest : unused) PublishedFiles::Remove(store, digest);
  state = PublishedFiles::State::Read(store);
}

std::set<std::string> Publisher::FilesOf(const PublishedFiles::State& of) const {
  std::set<std::string> digests = {of.installed, of.published, of.current};
  for (const auto& [path, digest] : of.served) digests.insert(digest);
  const std::string text = of.current.empty() ? "" : PublishedFiles::Get(store, of.current).value_or("");
  for (const auto& [name, file] : Publication::Read(text).value_or(Publication()).files) digests.insert(file.now);
  digests.erase("");
  return digests;
}

ContentTree::Digests Publisher::Offer() const {
  ContentTree::Digests digests = tree.digests;
  for (const std::string& name : Differences(installed, tree.digests)) {
    if (WhyItStays(name).empty()) continue;
    if (installed.contains(name)) {
      digests[name] = installed.at(name);
    } else {
      digests.erase(name);
    }
  }
  return digests;
}

bool Publisher::LosesText(const std::string& name) const {
  const std::string prefix = ContentTree::OwnerOfParts(name.substr(0, name.find('#'))) + "#";
  for (auto part = installed.lower_bound(prefix); part != installed.end() && part->first.starts_with(prefix); ++part) {
    if (!tree.digests.contains(part->first)) return prefix.starts_with(kTerms);
  }
  return false;
}

// Once code has changed, what an author has edited can no longer be told from what was changed together with the code.
std::string Publisher::WhyItStays(const std::string& name) const {
  if (name.starts_with(kProgram)) return "code does not travel";
  if (name == "content/settings/game.json") return "it tells games where their server is";
  if (!IsPart(name) && !tree.digests.contains(name))
    return name.starts_with(kContent) && installed.contains(name) ? "games keep the files that they came with" : "";
  const std::string kind = ContentTree::OwnerOfParts(name);
  const auto reader = std::ranges::find_if(kPlainData, [&](const Reader& r) { return kind.starts_with(r.content); });
  const bool isBundle = name.ends_with(kSum) || tree.digests.contains(name + kSum);
  const std::string_view code = isBundle || reader == std::end(kPlainData) ? "" : reader->code;
  const auto changed =
      std::ranges::find_if(changedCode, [&](const std::string& file) { return file.starts_with(code); });
  if (At(installed, name) == At(tree.digests, name)) return "";
  if (!changedCode.empty() && LosesText(name)) return "a text is gone, which the code that games have may show";
  if (changed == changedCode.end()) return "";
  return Concat("it may rely on code that has changed, such as ", *changed);
}

std::vector<std::string> Publisher::TellChanges() const {
  std::set<std::string> lines;
  const std::set<std::string> changed = Differences(published, offer);
  for (const std::string& name : changed) {
    if (IsCompanion(name)) continue;
    const bool stood = published.contains(name) && offer.contains(name);
    std::string how = stood ? "" : offer.contains(name) ? " (new)" : " (taken back)";
    if (IsPart(name) && stood && name.starts_with(kTerms)) {
      how = ChangedLanguages(published.at(name), offer.at(name));
      if (how.empty()) continue;
    }
    // A language that comes or goes is told as a whole; of any other file its parts tell more.
    const bool isWhole = !stood && name.starts_with(kLanguages);
    const std::string parts = ContentTree::OwnerOfParts(name) + "#";
    const auto part = changed.lower_bound(parts);
    if (!IsPart(name) && !isWhole && part != changed.end() && part->starts_with(parts)) continue;
    lines.insert(Phrase(name) + how);
  }
  return {lines.begin(), lines.end()};
}

std::vector<std::string> Publisher::TellWaiting() const {
  std::set<std::string> lines;
  for (const std::string& name : Differences(installed, tree.digests)) {
    if (name.starts_with(kProgram) || IsCompanion(name) || IsPart(name)) continue;
    const std::string reason = WhyItStays(name);
    if (!reason.empty()) lines.insert(Concat(Phrase(name), ": ", reason));
  }
  if (!changedCode.empty()) {
    const std::string more = changedCode.size() > 1 ? Concat(" and ", changedCode.size() - 1, " more") : "";
    lines.insert(Concat(changedCode.front(), more, ": code does not travel"));
  }
  return {lines.begin(), lines.end()};
}

Publication Publisher::Gather() const {
  Publication publication{.program = program};
  int64_t bytes = 0;
  for (const std::string& name : Differences(installed, offer)) {
    if (!name.starts_with(kContent) || IsPart(name)) continue;
    const auto length = int64_t(file_size(tree.files.at(name)));
    publication.files[name.substr(kContent.size())] = {At(installed, name), At(tree.digests, name), length};
    bytes += length;
  }
  if (bytes > kMostMegabytes * kMegabyte) {
    throw std::runtime_error(Concat("These changes have ", bytes / kMegabyte, " MB, and games load ", kMostMegabytes,
                                    " at most without asking: they need a new program, or a bundle."));
  }
  return publication;
}

std::vector<DocumentWrite> Publisher::RaiseBundleVersions() const {
  std::map<std::string, Fields> raised;
  for (const std::string& name : Differences(published, offer)) {
    if (!name.starts_with(kServer) || !published.contains(name) || name.ends_with(kSum)) continue;
    const std::string file = std::filesystem::path(name).filename();
    for (const Json::Node& kind : bundles) {
      int number = 0;
      if (!file.starts_with(kind["file"].Text()) ||
          std::from_chars(file.data() + kind["file"].Text().size(), file.data() + file.size(), number).ec !=
              std::errc())
        continue;
      const std::string& document = kind["document"].Text();
      const std::string& version = kind["version"].Text();
      const DocumentList found = store.Read(DocumentSelection::Of(document), std::nullopt);
      const std::string known = found.documents.empty() ? "" : found.documents.front()[Concat(number)].Text();
      FieldValue& entry = raised[document][Concat(number)];
      Json::Node node = Json::Parse(entry.IsNull() ? known : entry.Text());
      // The same bundle lies there for each platform.
      node.Set(version, std::max(1, Json::Parse(known).Int(version, 1)) + 1);
      entry = node.ToText();
    }
  }
  std::vector<DocumentWrite> writes;
  for (auto& [document, fields] : raised) writes.push_back({WriteKind::Merge, document, std::move(fields)});
  return writes;
}
