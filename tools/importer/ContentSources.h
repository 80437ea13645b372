#pragma once

#include <filesystem>
#include <map>
#include <span>
#include <string>
#include <vector>

// The authors' text files below content/, changed in memory until Save. What is not found throws std::invalid_argument.
class ContentSources {
  struct File {
    std::string original;
    std::vector<std::string> lines;
    // By the text of a changed line, the line of the sheet that it came from.
    std::map<std::string, int> origins;
    int lastOrigin = 0;
  };

 public:
  // A heading and the lines up to the next one of its kind. Adding a line spoils the file's other sections.
  class Section {
   public:
    Section(File& source, std::span<std::string> lines, std::string file, int origin)
        : lines(lines), file(std::move(file)), source(&source), origin(origin) {}

    // What follows the prefix in the first line that begins with it, such as "price: ". A missing line is added below
    // the heading, and an empty value changes nothing.
    void Set(std::string_view prefix, std::string_view value);
    void Replace(size_t line, std::string text);
    void Insert(size_t before, std::string text);
    bool Has(std::string_view line) const;
    // From that heading of a lower rank to the next.
    Section Part(std::string_view heading) const;

    std::span<std::string> lines;
    // Without folder and extension.
    std::string file;

   private:
    File* source;
    int origin;
  };

  explicit ContentSources(std::filesystem::path content) : content(std::move(content)) {}

  // Of the files in the folder whose names begin with `name`.
  std::vector<Section> Sections(std::string_view folder, std::string_view name, std::string_view headingPrefix);
  // False when the written terms of that language have no such key.
  bool SetTerm(const std::string& key, const std::string& language, const std::string& text);
  // Has the content road read the changed script, and takes over the translations that follow it. What the road refuses
  // is thrown as a SheetError.
  void SettleStory();
  // Writes the files that have changed, and gives their paths.
  std::vector<std::string> Save() const;

  // Of the row that is being taken.
  int sheetLine = 0;

 private:
  std::vector<std::pair<std::string, File*>> Open(std::string_view folder, std::string_view name);
  // Their folders, "languages/de".
  std::vector<std::string> Languages() const;
  [[noreturn]] void Blame(const std::string& faults) const;

  std::filesystem::path content;
  std::map<std::filesystem::path, File> files;
};
