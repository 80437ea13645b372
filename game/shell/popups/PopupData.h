#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"

// What a popup gets when it is shown: its name, its parameters and its callbacks.
struct GamePopupData {
  static constexpr int kUsualPriority = 100;

  // Returns the parameter at `index`. Returns nullopt if there is none, or if it has another type than T.
  template <class T>
  std::optional<T> Parameter(size_t index) const {
    const T* const value = index < Parameters.size() ? std::any_cast<T>(&Parameters[index]) : nullptr;
    return value ? std::optional(*value) : std::nullopt;
  }

  // The popup's object gets this name, and functions such as IsOpen search for it. Usually the name of the popup's
  // class.
  std::string Name;
  // The template's path below content/templates/Popups/.
  std::string TemplateName;
  // The queued popup with the highest priority is shown first.
  int QueuePriority = kUsualPriority;
  // Called when the popup begins to close, or at once if it can't be shown.
  ::Callback<> Callback;
  // Called after Callback, but only if the player has pressed the close button or the back key.
  ::Callback<> CloseButtonClickCallBack;
  std::vector<std::any> Parameters;
};

struct PopupData : GamePopupData {
  PopupData() = default;
  explicit PopupData(const std::string& name, ::Callback<> callback = {}, ::Callback<> closeButtonClickCallBack = {})
      : PopupData(name, name, kUsualPriority, std::move(callback), {}, std::move(closeButtonClickCallBack)) {}
  PopupData(std::string name, std::string templateName, int queuePriority, ::Callback<> callback,
            std::vector<std::any> quickParameters, ::Callback<> closeButtonClickCallBack)
      : GamePopupData{std::move(name),
                      std::move(templateName),
                      queuePriority,
                      std::move(callback),
                      std::move(closeButtonClickCallBack),
                      std::move(quickParameters)} {}
};

// Options for PopupManager::Show and PopupManager::Queue: `{.callback = {this, &Hud::Refresh}, .IsForReserve = true}`.
struct PopupOptions {
  PopupData ToData(std::string_view name, int queuePriority = GamePopupData::kUsualPriority) const {
    return {std::string(name), templateName.empty() ? std::string(name) : templateName,
            queuePriority,     callback,
            quickParams,       closeBtnClickCallBack};
  }

  Callback<> callback = {};
  // This option and the two below are ignored by Queue. IsForReserve keeps the popup when it closes, and the next Show
  // uses it again.
  bool IsForReserve = false;
  // The popup is a part of the scene (see InScenePopupProvider), so it isn't created from a template.
  bool IsInScene = false;
  bool IsHidePreviousPopup = false;
  Callback<> closeBtnClickCallBack = {};
  std::vector<std::any> quickParams = {};
  // Only needed if the template's name differs from the popup's name.
  std::string templateName = {};
};
