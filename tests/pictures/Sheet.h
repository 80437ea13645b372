#pragma once

#include <filesystem>
#include <span>
#include <string>

#include "engine/device/Device.h"

// Up to twelve pictures of screens side by side, each with its name.
namespace Sheet {

inline constexpr size_t kTiles = 12;

struct Tile {
  std::string name;
  std::filesystem::path picture;
  int blemishes = 0;
};

// Runs an App of its own. `device` is the one that the pictures were taken on.
bool Draw(std::span<const Tile> tiles, const Device& device, const std::filesystem::path& file);

}  // namespace Sheet
