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

// The phone or tablet on which the game runs. A desktop counts as an Android phone.
struct Device {
  static Device Phone();
  static Device LongPhone();
  static Device Tablet();
  // Returns the device called "phone", "long" or "tablet", or nullopt for another name.
  static std::optional<Device> Named(std::string_view name);

  static const Device& Current();
  // Replaces the current device and raises OnChanged, for example when the network is lost.
  static void Change(const Device& device);
  static Event<> OnChanged;
  // The version of the whole game, which is set in CMakeLists.txt.
  static const char* InstalledVersion();

  // The part of the screen without notches and round corners, in pixels from the lower left.
  Box SafeArea() const;
  float PixelsPerMillimetre() const;
  bool IsOnline() const { return reachability != Reachability::None; }

  Platform platform = Platform::Android;
  int width = 1920;
  int height = 1080;
  // What notches and round corners take from each edge of the screen, in pixels.
  Margins unsafe;
  float dotsPerInch = 320;
  // These two are ISO codes, such as "pt" and "BR".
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
  // When the device was switched on, in Unix seconds.
  int64_t bootTime = 0;
  std::string timeZone = "UTC";
};
