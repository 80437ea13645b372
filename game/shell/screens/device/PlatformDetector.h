#pragma once

namespace PlatformDetector {

enum class GamePlatform { Android, iOS, Windows };

// Looks at the device only in the first call. Later calls return the same platform.
GamePlatform CurrentPlatform();

}  // namespace PlatformDetector
