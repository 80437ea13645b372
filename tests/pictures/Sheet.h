#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

#include "engine/run/Device.h"

// Pictures of the game side by side, with their captions.
namespace Sheet {

inline constexpr size_t kTiles = 12;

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

// Both run an App of their own. `device` is the one that the at most kTiles pictures were taken on.
bool Draw(std::span<const Tile> tiles, const Device& device, const std::filesystem::path& file);
// Every picture has the size `stripSize`.
bool Draw(std::string_view heading, std::span<const Strip> strips, Vec2 stripSize, const std::filesystem::path& file);

}  // namespace Sheet
