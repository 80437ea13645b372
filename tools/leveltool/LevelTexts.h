#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>

// What the author of a level expects of it, from content/levels/*.txt.
//   wins: how many per cent of its plays the automatic player should win, for example from 97 to 100.
//   role: what the level is there for, in a word or two, such as "rocket".
struct LevelWish {
  std::optional<std::pair<int, int>> wins;
  std::string role;
};

std::map<int, LevelWish> ReadLevelWishes();
