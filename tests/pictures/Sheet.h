#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

#include "engine/run/Device.h"

// Pictures of the game side by side, with their captions.
namespace Sheet {

struct Tile {
  std::string name;
  std::filesystem::path picture;
  int blemishes = 0;
};

// Pictures that tell something in a row, after their icons, title and explanation.
struct Strip {
  std::vector<std::string_view> icons;
  std::string_view title;
  std::string_view text;
  std::filesystem::path picture;
};

// The sheets "<stem>-1.png" and so on, each named on the standard output. `device` is the one that the pictures were
// taken on.
bool DrawAll(std::span<const Tile> tiles, const Device& device, const std::string& stem);
// Runs an App of its own. Every picture has the size `stripSize`.
bool Draw(std::string_view heading, std::span<const Strip> strips, Vec2 stripSize, const std::filesystem::path& file);

}  // namespace Sheet
