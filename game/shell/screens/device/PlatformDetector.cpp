/*
 * Maps the engine's platform to the game's three. Whatever is neither Android nor iOS counts as
 * Windows.
 */
#include "game/shell/screens/device/PlatformDetector.h"

#include "engine/run/Device.h"

PlatformDetector::GamePlatform PlatformDetector::CurrentPlatform() {
  static const Platform platform = Device::Current().platform;
  if (platform == Platform::Android) return GamePlatform::Android;
  return platform == Platform::IOS ? GamePlatform::iOS : GamePlatform::Windows;
}
