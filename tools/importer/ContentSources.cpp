/*
 * Edits the text files in memory, line by line, so that untouched lines keep their exact form.
 * Open loads a file once and keeps it in a map, and sections are views into its lines, so an edit
 * through a section changes the file at once. Each line set through a section also records the
 * sheet line it came from, which lets Blame trace a fault in the story back to the sheet. The
 * order is to set the sheet line, get sections, edit them, settle the story and then save.
 */
#include "tools/importer/ContentSources.h"

#include <regex>
#include <set>

#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "game/devtools/sheets/CSVParser.h"
#include "tools/translate/TextFile.h"

namespace {

// Inside single quotes the shell takes all characters literally except the quote itself, so that
// one is closed, escaped and opened again: it's becomes 'it'\''s'.
std::string ForShell(const std::filesystem::path& path) {
  return "'" + Strings::Replace(path.string(), "'", R"('\'')") + "'";
}

// Takes the start of a placeholder without its format or closing brace: "{0:N0} of {[name]}" gives
// "{0" and "{[name]". As this is a set, a translation may reorder or repeat placeholders.
std::set<std::string> PlaceholdersOf(const std::string& text) {
  static const std::regex kPlaceholder(R"(\{(\d+|\[\w+\]))");
  return {std::sregex_token_iterator(text.begin(), text.end(), kPlaceholder), {}};
}

}  // namespace

void ContentSources::Section::Set(std::string_view prefix, std::string_view value) {
  if (value.empty()) return;
  const auto found = std::ranges::find_if(lines, [&](const std::string& line) { return line.starts_with(prefix); });
  if (found == lines.end()) return Insert(1, Concat(prefix, value));
  Replace(size_t(found - lines.begin()), Concat(prefix, value));
}

void ContentSources::Section::Replace(size_t line, std::string text) {
  // A line break would become a second line in the saved file, perhaps even a heading, and shift
  // the lines after it.
  if (text.find_first_of("\r\n") != text.npos) throw std::invalid_argument("a cell must not break its line");
  // Origins are stored by the text of the line, because line numbers change with later inserts.
  // This must come before the text is moved away. If two lines are equal, the later origin counts.
  source->origins[text] = source->lastOrigin = origin;
  lines[line] = std::move(text);
}

void ContentSources::Section::Insert(size_t before, std::string text) {
  const size_t first = size_t(lines.data() - source->lines.data());
  source->lines.emplace(source->lines.begin() + long(first + before));
  lines = std::span(source->lines).subspan(first, lines.size() + 1);
  Replace(before, std::move(text));
}

bool ContentSources::Section::Has(std::string_view line) const { return std::ranges::count(lines, line) > 0; }

ContentSources::Section ContentSources::Section::Part(std::string_view heading) const {
  const auto first = std::ranges::find(lines, heading);
  if (first == lines.end()) throw std::invalid_argument(Concat("\"", lines[0], "\" has no \"", heading, "\""));
  // Any line with "#" in front ends the part, so a deeper heading ends it too.
  const auto end = std::find_if(first + 1, lines.end(), [](const std::string& line) { return line.starts_with('#'); });
  return Section(*source, {first, end}, file, origin);
}

std::vector<std::pair<std::string, ContentSources::File*>> ContentSources::Open(std::string_view folder,
                                                                                std::string_view name) {
  // A directory is listed in no fixed order. The set sorts the paths, so that sections come in the
  // same order on each machine.
  std::set<std::filesystem::path> paths;
  for (const auto& entry : std::filesystem::directory_iterator(content / folder)) {
    const std::string stem = entry.path().stem();
    if (entry.is_regular_file() && entry.path().filename().string().starts_with(name) && stem != "README")
      paths.insert(entry.path());
  }
  std::vector<std::pair<std::string, File*>> opened;
  for (const std::filesystem::path& path : paths) {
    // A file that is already open keeps its edits. The pointers handed out stay valid, because a
    // std::map doesn't move its elements when others are added.
    if (!files.contains(path)) {
      const std::string text = ReadWholeFile(path).value();
      files[path] = {text, Strings::Split(text, '\n')};
    }
    opened.emplace_back(path.stem(), &files[path]);
  }
  return opened;
}

std::vector<ContentSources::Section> ContentSources::Sections(std::string_view folder, std::string_view name,
                                                              std::string_view headingPrefix) {
  const auto isHeading = [&](const std::string& line) { return line.starts_with(headingPrefix); };
  std::vector<Section> sections;
  for (const auto& [stem, file] : Open(folder, name)) {
    const auto end = file->lines.end();
    for (auto first = std::find_if(file->lines.begin(), end, isHeading); first != end;) {
      const auto next = std::find_if(first + 1, end, isHeading);
      // The section takes over the current sheet line as the origin of its edits, so get new
      // sections for each row. Lines above the first heading belong to no section.
      sections.emplace_back(*file, std::span(first, next), stem, sheetLine);
      first = next;
    }
  }
  return sections;
}

bool ContentSources::SetTerm(const std::string& key, const std::string& language, const std::string& text) {
  static const std::regex kText(R"re("(?:[^"\\]|\\.)*")re");
  const std::string folder = language == "en" ? "terms" : Concat("languages/", language, "/terms");
  if (!is_directory(content / folder)) throw std::invalid_argument(Concat("there is no language \"", language, "\""));
  // The key in JSON form with its colon, so that "ok" doesn't match the longer key "ok-button".
  const std::string opening = Concat(Json::Node(key).ToText(), ":");
  for (const auto& [stem, file] : Open(folder, "")) {
    for (std::string& line : file->lines) {
      const size_t start = line.find(opening);
      std::smatch old;
      // The key must come first in its line, after spaces and braces at most. Otherwise the same
      // words further along the line could be taken for the key.
      if (start == line.npos || start != line.find_first_not_of("{ ")) continue;
      // A key whose text isn't on the same line is passed over, and the search goes on.
      if (!std::regex_search(line.cbegin() + long(start + opening.size()), line.cend(), old, kText)) continue;
      if (PlaceholdersOf(text) != PlaceholdersOf(old.str()))
        throw std::invalid_argument(Concat("\"", text, "\" has other placeholders than the text of \"", key, "\""));
      // Only the quoted text is replaced, so indentation, comma and anything else in the line
      // stay.
      line.replace(old[0].first, old[0].second, Json::Node(text).ToText());
      return true;
    }
  }
  return false;
}

std::vector<std::string> ContentSources::Languages() const {
  std::vector<std::string> folders;
  for (const auto& entry : std::filesystem::directory_iterator(content / "languages")) {
    if (entry.is_directory()) folders.push_back(Concat("languages/", entry.path().filename().string()));
  }
  return folders;
}

void ContentSources::SettleStory() {
  const auto script = Open("story", "");
  // An origin above 0 shows that a row of the sheet has changed a story file. Without one, the
  // slow run of the tools is spared.
  if (std::ranges::none_of(script, [](const auto& each) { return each.second->lastOrigin > 0; })) return;
  // The tools work on a draft, so the real folder stays unchanged even if they fail. What they
  // only need to read is linked, while the story and its translations are written from memory with
  // all edits.
  const TempFolder draft;
  for (const char* const part : {"collections", "skeletons", "bundles"}) {
    // A relative target would be resolved from the draft's folder, so the path has to be absolute.
    std::filesystem::create_directory_symlink(std::filesystem::absolute(content / part), draft.Path() / part);
  }
  std::map<std::string, File*> translations;
  for (const std::string& language : Languages()) {
    const std::string about = language + "/language.json";
    draft.Write(about, ReadWholeFile(content / about).value_or(""));
    const std::string folder = language + "/story";
    if (!is_directory(content / folder)) continue;
    for (const auto& [stem, file] : Open(folder, "")) translations[Concat(folder, "/", stem, ".md")] = file;
  }
  for (const auto& [stem, file] : script) draft.Write(Concat("story/", stem, ".md"), Strings::Join(file->lines, "\n"));
  for (const auto& [name, file] : translations) draft.Write(name, Strings::Join(file->lines, "\n"));
  const std::string command = Concat("PYTHONPATH=", ForShell(Setup::ProjectFolder() / "tools"),
                                     " /usr/bin/python3 -m content.story.update_translations ", ForShell(draft.Path()),
                                     " 2>", ForShell(draft.Path() / "faults"));
  // The tools' error output went to the file "faults". Blame always throws, so the translations in
  // memory are replaced only after a run without faults.
  if (std::system(command.c_str()) != 0) Blame(draft.Read("faults"));
  for (const auto& [name, file] : translations) file->lines = Strings::Split(draft.Read(name), '\n');
}

// Throws the fault as a SheetError with the line of the sheet that has caused it. A fault may concern a whole file,
// such as a wrong sum. Then the last row that changed this file is named.
void ContentSources::Blame(const std::string& faults) const {
  static const std::regex kFault(R"(((?:languages/\w+/)?story/[\w-]+\.md):(\d+): (.*))");
  std::smatch fault;
  // Output of another form, for example because Python can't start, concerns no line of the sheet
  // and is passed on whole.
  if (!std::regex_search(faults, fault, kFault)) throw std::runtime_error(faults);
  const File& file = files.at(content / fault.str(1));
  // Faults count lines from 1: "story/mill.md:12: ..." means lines[11]. The text of that line then
  // leads to its origin. A line that no row has set has none.
  const auto origin = file.origins.find(file.lines.at(std::stoul(fault.str(2)) - 1));
  if (origin != file.origins.end()) throw SheetError(origin->second, fault.str(3));
  throw SheetError(file.lastOrigin > 0 ? file.lastOrigin : sheetLine, fault.str());
}

std::vector<std::string> ContentSources::Save() const {
  std::vector<std::string> written;
  for (const auto& [path, file] : files) {
    const std::string text = Strings::Join(file.lines, "\n");
    // Compares whole texts, so a file whose edits cancel each other out isn't written.
    if (text == file.original) continue;
    WriteTextFile(path, text);
    written.push_back(path);
  }
  return written;
}
