#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

#include "engine/run/Device.h"

// Draws sheets with pictures of the game and captions.
namespace Sheet {

struct Tile {
  std::string name;
  std::filesystem::path picture;
  int blemishes = 0;
};

// A row of a sheet: icons, a title and an explanation on the left, and a wide picture beside them.
struct Strip {
  std::vector<std::string_view> icons;
  std::string_view title;
  std::string_view text;
  std::filesystem::path picture;
};

// Draws the tiles on sheets named "<stem>-1.png" and so on, and prints their names. `device` is the one on which the
// pictures were taken.
bool DrawAll(std::span<const Tile> tiles, const Device& device, const std::string& stem);
// Draws one sheet into `file`, in an App of its own. Pictures whose size isn't `stripSize` are stretched to it. Returns
// false if the file couldn't be written.
bool Draw(std::string_view heading, std::span<const Strip> strips, Vec2 stripSize, const std::filesystem::path& file);

}  // namespace Sheet
