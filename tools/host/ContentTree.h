#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

// All that a program was made with, as a list of digests by name: "content/theme.json" for what the game reads,
// "server/..." for what it downloads, "program/game/..." for its code. Texts and served prizes are also listed one by
// one, behind a "#" and with a digest for each language, only so that a change can be told by its name.
struct ContentTree {
  struct Places {
    // Of two files with one name the earlier folder's holds.
    std::vector<std::filesystem::path> content;
    std::vector<std::filesystem::path> server;
    // The folder in which engine/ and game/ lie.
    std::filesystem::path program;

    // With what was built there.
    static Places Of(const std::filesystem::path& checkout);
  };
  using Digests = std::map<std::string, std::string, std::less<>>;

  static ContentTree Scan(const Places& places);
  static Digests Parse(std::string_view text);
  static std::string ToText(const Digests& digests);
  std::string Read(const std::string& name) const;
  // The file below which the parts of this one are listed. All languages of a text are one part, of the English file.
  static std::string OwnerOfParts(const std::string& name);

  Digests digests;
  std::map<std::string, std::filesystem::path, std::less<>> files;
};
