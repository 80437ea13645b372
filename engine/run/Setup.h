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

// How an App runs. The game in a window, the driver and the tests each use a Setup of their own.
struct Setup {
  enum class Drawing { Off, Offscreen, Window };

  // Returns the checkout in which this program was built. This only works while the program is in build/<preset>/. A
  // game that is installed elsewhere, such as on a phone, has no checkout and must set `content` itself; see "Another
  // platform" in engine/README.md.
  static std::filesystem::path ProjectFolder();
  // Returns content/ and build/content/ in ProjectFolder.
  static std::vector<std::filesystem::path> GameContent();

  // The folders with the content, which are read as one tree. If two of them have a file with the same path, the
  // earlier folder's file is used.
  std::vector<std::filesystem::path> content;
  // Whether changed content files are read again while the game runs.
  bool watchContent = false;
  // The registered name of the Installer for services that live as long as the process. Empty if there is none.
  std::string installer;
  std::filesystem::path dataFolder;
  uint64_t seed = 1;
  Device device;
  DeviceSetup services;
  // What the device's clock shows at the start, a Wednesday. A game in a window uses the real clock instead.
  DateTime startUtc{2026, 3, 4, 12, 0, 0};
  // With Drawing::Off no frames are drawn. Screen::Capture still returns a picture; it starts the renderer for that.
  Drawing drawing = Drawing::Off;
  bool sound = false;
  // Whether there are worker threads. Without them, all work is done on the main thread and answers come in the next
  // frame, so that a run can be repeated exactly.
  bool workers = false;
  // If null, requests go to the network or, without `workers`, to this computer only. Tests can set up their own
  // servers with FakeWeb and FakeCloud.
  std::shared_ptr<WebTransport> web;
  CloudSetup cloud;
};
