/*
 * Passes Show on to the manager, and without one logs an error and sets a crash key. The typed
 * Show in the header comes here only when the manager is null. The number in the key tells which
 * kind of call was lost, and NameOf tells who made it.
 */
#include "game/shell/popups/PopupManagerExtansions.h"

#include <filesystem>

#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/ports/AnalyticsPort.h"

namespace {

// Returns "OnPlay : Hud" for Hud::OnPlay. The name of the class comes from its file, which has the same name.
std::string NameOf(std::source_location caller) {
  // "void Hud::OnPlay(int)" is cut at "(" and then after the last separator, the second colon,
  // which leaves "OnPlay". If there is no separator, npos + 1 is 0 and nothing is removed.
  std::string_view operation = caller.function_name();
  operation = operation.substr(0, operation.find('('));
  operation.remove_prefix(operation.find_last_of(": *&") + 1);
  return Concat(operation, " : ", std::filesystem::path(caller.file_name()).stem().string());
}

void ReportMissingManager(std::string_view key, const std::string& text) {
  Log::Error("PopupError : ", text);
  AnalyticsPort::Get().SetCrashKey(key, text);
}

}  // namespace

GamePopup* PopupManagerExtansions::Show(PopupManager* manager, std::string_view type, const PopupOptions& options,
                                        std::source_location caller) {
  const bool hasCloseAction = bool(options.closeBtnClickCallBack);
  // This key is set even if the manager exists and the popup opens.
  if (hasCloseAction) {
    AnalyticsPort::Get().SetCrashKey("PopupError 3 - 3", Concat(type, " ", Clock::Utc().ToText("yyyy-MM-dd HH:mm:ss")));
  }
  if (manager) return manager->Show(type, options);
  ReportMissingManager(hasCloseAction ? "PopupError 3" : "PopupError 2", NameOf(caller));
  return nullptr;
}

void PopupManagerExtansions::ReportTypedShow(std::string_view type, const PopupOptions& options,
                                             std::source_location caller) {
  if (!options.templateName.empty()) return;
  // Only this case adds the type, as in "OnPlay : Hud : GiftPopup".
  if (options.quickParams.empty()) return ReportMissingManager("PopupError 1", Concat(NameOf(caller), " : ", type));
  if (options.callback) ReportMissingManager("PopupError 4", NameOf(caller));
}
