#pragma once

#include <string_view>

// Quits or restarts the game. `source` is the caller's name for the log.
namespace QuitHelper {

// Shows the goodbye picture and quits. Further calls do nothing.
void QuitGame(std::string_view source);
void TriggerQuit(std::string_view source);
// Ends all services and starts again with the first scene, in the same process. Static variables keep their values.
void RestartGame(std::string_view source);

}  // namespace QuitHelper
