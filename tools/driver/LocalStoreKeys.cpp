/*
 * Checks a key against the store and the game's sources, and suggests a similar one. Both
 * functions read the project folder anew on each call, so they need the sources on disk.
 */
#include "tools/driver/LocalStoreKeys.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/files/Preferences.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"

namespace {

constexpr const char* kCode[] = {"game", "tools/driver"};
constexpr char kList[] = "game/core/store/DBKeys.h";

std::string TextOf(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator(stream), {}};
}

}  // namespace

bool LocalStoreKeys::IsKnown(const std::string& key) {
  if (Preferences::Has(key)) return true;
  // The quotation marks make the match exact: "Level" isn't found in "LevelMax".
  const std::string quoted = Concat("\"", key, "\"");
  return std::ranges::any_of(kCode, [&](const char* folder) {
    std::error_code error;
    // With the error code, a missing folder yields an empty walk instead of an exception.
    const std::filesystem::recursive_directory_iterator files(Setup::ProjectFolder() / folder, error);
    return std::any_of(begin(files), end(files), [&](const std::filesystem::directory_entry& file) {
      return file.is_regular_file() && TextOf(file.path()).find(quoted) != std::string::npos;
    });
  });
}

std::string LocalStoreKeys::Nearest(const std::string& key) {
  std::vector<std::string> known = Preferences::Keys();
  // The text is split at its quotation marks, so every second part is a key.
  const std::vector<std::string> parts = Strings::Split(TextOf(Setup::ProjectFolder() / kList), '"');
  // Splitting `A = "x"; B = "y";` gives x at index 1 and y at index 3.
  for (size_t i = 1; i < parts.size(); i += 2) known.push_back(parts[i]);
  return Strings::Suggestion(key, known);
}
