#pragma once

namespace PlatformDetector {

enum class GamePlatform { Android, iOS, Windows };

// Fixed at the first call.
GamePlatform CurrentPlatform();

}  // namespace PlatformDetector
