#pragma once

#include <filesystem>
#include <map>
#include <span>
#include <string>
#include <vector>

// The authors' text files in content/. All changes stay in memory until Save. Throws std::invalid_argument if a
// language or heading is missing, or if a new text can't be stored, for example because its placeholders differ from
// the old ones.
class ContentSources {
  struct File {
    std::string original;
    std::vector<std::string> lines;
    // For each changed line, the line of the sheet that it came from.
    std::map<std::string, int> origins;
    int lastOrigin = 0;
  };

 public:
  // A heading such as "## task theo-wash", and the lines up to the next heading of its kind. After Insert, all other
  // sections of the same file are invalid.
  class Section {
   public:
    Section(File& source, std::span<std::string> lines, std::string file, int origin)
        : lines(lines), file(std::move(file)), source(&source), origin(origin) {}

    // Finds the first line that begins with `prefix`, such as "price: ", and replaces what follows. If there is no such
    // line, adds one below the heading. An empty value changes nothing.
    void Set(std::string_view prefix, std::string_view value);
    void Replace(size_t line, std::string text);
    void Insert(size_t before, std::string text);
    bool Has(std::string_view line) const;
    // Returns the part that begins with a smaller heading, such as "### after", and ends at the next heading.
    Section Part(std::string_view heading) const;

    std::span<std::string> lines;
    // The name of the file, without folder and extension.
    std::string file;

   private:
    File* source;
    int origin;
  };

  explicit ContentSources(std::filesystem::path content) : content(std::move(content)) {}

  // Returns the sections of all files in the folder whose names begin with `name`. A section begins with each line that
  // starts with `headingPrefix`.
  std::vector<Section> Sections(std::string_view folder, std::string_view name, std::string_view headingPrefix);
  // Sets a text of that language in the authors' files. Returns false if these have no such key.
  bool SetTerm(const std::string& key, const std::string& language, const std::string& text);
  // Call this before Save. Lets the content tools check the changed story and update its translations. Throws a
  // SheetError if they find a fault.
  void SettleStory();
  // Writes the changed files, and returns their paths.
  std::vector<std::string> Save() const;

  // The line of the sheet's row that is being imported. Set it before each row, so that a fault can be reported with
  // its line.
  int sheetLine = 0;

 private:
  std::vector<std::pair<std::string, File*>> Open(std::string_view folder, std::string_view name);
  // Returns the folders of all languages, such as "languages/de".
  std::vector<std::string> Languages() const;
  [[noreturn]] void Blame(const std::string& faults) const;

  std::filesystem::path content;
  std::map<std::filesystem::path, File> files;
};
