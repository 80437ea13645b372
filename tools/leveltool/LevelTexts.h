#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>

// What the author says of a level beside its board, in content/levels/*.txt: the share of plays that the automatic
// player should win, in per cent with both ends included, and in a word what the level is there for.
struct LevelWish {
  std::optional<std::pair<int, int>> wins;
  std::string role;
};

std::map<int, LevelWish> ReadLevelWishes();
