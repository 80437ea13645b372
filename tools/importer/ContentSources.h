#pragma once

#include <filesystem>
#include <map>
#include <span>
#include <string>
#include <vector>

// The authors' text files below content/, changed in memory until Save. What is not found throws std::invalid_argument.
class ContentSources {
 public:
  // A heading and the lines up to the next one of its kind.
  class Section {
   public:
    explicit Section(std::span<std::string> lines, std::string file) : lines(lines), file(std::move(file)) {}

    // What follows the prefix in the first line that begins with it, such as "price: ".
    std::string Get(std::string_view prefix) const { return Line(prefix).substr(prefix.size()); }
    // An empty value changes nothing.
    void Set(std::string_view prefix, std::string_view value) const;
    bool Has(std::string_view line) const;
    // From that heading of a lower rank to the next.
    Section Part(std::string_view heading) const;

    std::span<std::string> lines;
    // Without folder and extension.
    std::string file;

   private:
    std::string& Line(std::string_view prefix) const;
  };

  explicit ContentSources(std::filesystem::path content) : content(std::move(content)) {}

  // Of the files in the folder whose names begin with `name`.
  std::vector<Section> Sections(std::string_view folder, std::string_view name, std::string_view headingPrefix);
  void SetTerm(const std::string& key, const std::string& language, const std::string& text);
  // Writes the files that have changed, and gives their paths.
  std::vector<std::string> Save() const;

 private:
  struct File {
    std::string original;
    std::vector<std::string> lines;
  };

  std::vector<std::pair<std::string, File*>> Open(std::string_view folder, std::string_view name);

  std::filesystem::path content;
  std::map<std::filesystem::path, File> files;
};
