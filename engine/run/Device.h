#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/Box.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"

NAMED_ENUM(Platform, Android, IOS);

NAMED_ENUM(Reachability, None, Mobile, Wifi);

// The device around the game. The desktop reports Android.
struct Device {
  static Device Phone();
  static Device LongPhone();
  static Device Tablet();
  // "phone", "long" or "tablet".
  static std::optional<Device> Named(std::string_view name);

  static const Device& Current();
  // The window, the system or a test tells what is different now.
  static void Change(const Device& device);
  static Event<> OnChanged;
  // The version of the whole game, which CMakeLists.txt gives.
  static const char* InstalledVersion();

  // In pixels from the lower left.
  Box SafeArea() const;
  float PixelsPerMillimetre() const;
  bool IsOnline() const { return reachability != Reachability::None; }

  Platform platform = Platform::Android;
  int width = 1920;
  int height = 1080;
  // What notches and round corners take from each edge, in pixels.
  Margins unsafe;
  float dotsPerInch = 320;
  // ISO codes, as in "pt" and "BR".
  std::string language = "en";
  std::string region = "US";
  int memoryMegabytes = 4096;
  int cores = 8;
  std::string model = "Desktop";
  std::string id = "desktop";
  std::string systemText = "Android OS 14 / API-34";
  std::string appVersion = InstalledVersion();
  Reachability reachability = Reachability::Wifi;
  bool automaticTime = true;
  // Unix seconds.
  int64_t bootTime = 0;
  std::string timeZone = "UTC";
};
