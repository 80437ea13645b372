#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/run/CloudSetup.h"
#include "engine/run/Device.h"
#include "engine/run/DeviceSetup.h"
#include "engine/time/DateTime.h"

class WebTransport;

// Everything in which the game in a window, the driver and a test differ.
struct Setup {
  enum class Drawing { Off, Offscreen, Window };

  // The checkout that this program was built in, found from the program's own place.
  static std::filesystem::path ProjectFolder();
  // content/ and build/content/ of that checkout.
  static std::vector<std::filesystem::path> GameContent();

  // Read as one tree; of two files with one path the earlier folder's holds.
  std::vector<std::filesystem::path> content;
  // Whether changed content files are read again while the game runs.
  bool watchContent = false;
  // The registered name of the process's Installer; empty for none.
  std::string installer;
  std::filesystem::path dataFolder;
  uint64_t seed = 1;
  Device device;
  DeviceSetup services;
  // What the device's clock shows at the start, a Wednesday; in a window the real clock holds.
  DateTime startUtc{2026, 3, 4, 12, 0, 0};
  // While it is off a picture can still be asked for; the renderer starts then.
  Drawing drawing = Drawing::Off;
  bool sound = false;
  // Without worker threads their answers come in the next frame, so a run repeats exactly.
  bool workers = false;
  // None: the network, which without workers ends at this machine. See also StagedWeb and StagedCloud.
  std::shared_ptr<WebTransport> web;
  CloudSetup cloud;
};
