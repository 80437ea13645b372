/*
 * Gathers the wishes from all files in the folder of level texts, keyed by level number; the first
 * word of a line decides how it is read.
 */
#include "tools/leveltool/LevelTexts.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/run/App.h"

std::map<int, LevelWish> ReadLevelWishes() {
  std::map<int, LevelWish> wishes;
  for (const auto& file : std::filesystem::directory_iterator(Setup::ProjectFolder() / "content/levels")) {
    std::ifstream text(file.path());
    int level = 0;
    for (std::string line; std::getline(text, line);) {
      std::istringstream words(line);
      std::string first;
      words >> first;
      // Must come before the file's other lines, which are stored under this number.
      if (first == "level") words >> level;
      if (first == "kind") words >> wishes[level].role;
      if (first != "wins") continue;
      char dash = 0;
      std::pair<int, int> wins;
      words >> wins.first >> dash >> wins.second;
      wishes[level].wins = wins;
      std::getline(words >> std::ws, wishes[level].role);
    }
  }
  return wishes;
}
