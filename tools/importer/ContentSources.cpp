#include "tools/importer/ContentSources.h"

#include <regex>
#include <set>

#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "tools/translate/TextFile.h"

std::string& ContentSources::Section::Line(std::string_view prefix) const {
  const auto found = std::ranges::find_if(lines, [&](const std::string& line) { return line.starts_with(prefix); });
  if (found == lines.end())
    throw std::invalid_argument(Concat("\"", lines[0], "\" has no \"", Strings::Trim(prefix), "\""));
  return *found;
}

void ContentSources::Section::Set(std::string_view prefix, std::string_view value) const {
  if (value.find_first_of("\r\n") != value.npos) throw std::invalid_argument("a cell must not break its line");
  if (!value.empty()) Line(prefix) = Concat(prefix, value);
}

bool ContentSources::Section::Has(std::string_view line) const { return std::ranges::count(lines, line) > 0; }

ContentSources::Section ContentSources::Section::Part(std::string_view heading) const {
  const std::span<std::string> rest = lines.subspan(size_t(&Line(heading) - lines.data()));
  const auto end =
      std::find_if(rest.begin() + 1, rest.end(), [](const std::string& line) { return line.starts_with('#'); });
  return Section({rest.begin(), end}, file);
}

std::vector<std::pair<std::string, ContentSources::File*>> ContentSources::Open(std::string_view folder,
                                                                                std::string_view name) {
  std::set<std::filesystem::path> paths;
  for (const auto& entry : std::filesystem::directory_iterator(content / folder)) {
    const std::string stem = entry.path().stem();
    if (entry.is_regular_file() && entry.path().filename().string().starts_with(name) && stem != "README")
      paths.insert(entry.path());
  }
  std::vector<std::pair<std::string, File*>> opened;
  for (const std::filesystem::path& path : paths) {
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
      sections.emplace_back(std::span(first, next), stem);
      first = next;
    }
  }
  return sections;
}

void ContentSources::SetTerm(const std::string& key, const std::string& language, const std::string& text) {
  // One language of a term, or the brace that ends the term.
  static const std::regex kEntry(R"re("([^"]+)":\s*("(?:[^"\\]|\\.)*")|\})re");
  const std::string opening = Concat(" ", Json::Node(key).ToText(), ":");
  const std::string quoted = Json::Node(text).ToText();
  for (const auto& [stem, file] : Open("terms", "")) {
    auto line = std::ranges::find_if(file->lines, [&](const std::string& each) {
      return each.size() > 1 && each.compare(1, opening.size(), opening) == 0;
    });
    for (size_t from = opening.size() + 1; line != file->lines.end(); ++line, from = 0) {
      for (std::sregex_iterator entry(line->begin() + long(from), line->end(), kEntry), none; entry != none; ++entry) {
        const size_t at = from + size_t(entry->position((*entry)[1].matched ? 2 : 0));
        if ((*entry)[1] == language) return void(line->replace(at, size_t(entry->length(2)), quoted));
        if ((*entry)[1].matched) continue;
        // A term that is its own English text has no entry for it.
        if (language != "en") throw std::invalid_argument(Concat("\"", key, "\" has no language \"", language, "\""));
        if (text != key) line->insert(line->find_last_not_of(' ', at - 1) + 1, ", \"en\": " + quoted);
        return;
      }
    }
  }
  throw std::invalid_argument(Concat("there is no term \"", key, "\""));
}

std::vector<std::string> ContentSources::Save() const {
  std::vector<std::string> written;
  for (const auto& [path, file] : files) {
    const std::string text = Strings::Join(file.lines, "\n");
    if (text == file.original) continue;
    WriteTextFile(path, text);
    written.push_back(path);
  }
  return written;
}
