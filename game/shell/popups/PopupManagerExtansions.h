#pragma once

#include <source_location>

#include "game/shell/popups/PopupManager.h"

// Show and Queue for callers whose PopupManager may be null. Then nothing is shown. Show also logs an error and adds
// the caller to crash reports.
namespace PopupManagerExtansions {

GamePopup* Show(PopupManager* manager, std::string_view type, const PopupOptions& options = {},
                std::source_location caller = std::source_location::current());
// The typed Show below calls this if there is no manager. Doesn't report a popup with parameters but no callback, or
// one with another template.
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
