#pragma once

#include <source_location>

#include "game/shell/popups/PopupManager.h"

// Show and Queue for a caller whose manager may be none. Then nothing is shown, and a show that had somebody waiting
// is reported to the crash reporter with its caller.
namespace PopupManagerExtansions {

GamePopup* Show(PopupManager* manager, std::string_view type, const PopupOptions& options = {},
                std::source_location caller = std::source_location::current());
// For the typed Show.
void ReportTypedShow(std::string_view type, const PopupOptions& options, std::source_location caller);

template <class T>
T* Show(PopupManager* manager, const PopupOptions& options = {},
        std::source_location caller = std::source_location::current()) {
  if (manager) return manager->Show<T>(options);
  ReportTypedShow(TypeName<T>(), options, caller);
  return nullptr;
}

template <class T>
void Queue(PopupManager* manager, int queuePriority, const PopupOptions& options = {}) {
  if (manager) manager->Queue<T>(queuePriority, options);
}

}  // namespace PopupManagerExtansions
