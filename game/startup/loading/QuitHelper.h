#pragma once

#include <string_view>

// Ends the game, or begins it anew. `source` names the caller in the log.
namespace QuitHelper {

// Shows the goodbye picture, then quits. Only the first call counts.
void QuitGame(std::string_view source);
void TriggerQuit(std::string_view source);
// Ends every service and starts again at the welcome scene, in the same process: statics live on.
void RestartGame(std::string_view source);

}  // namespace QuitHelper
