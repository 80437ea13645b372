#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"

// What a popup is opened with.
struct GamePopupData {
  static constexpr int kUsualPriority = 100;

  // None when there is no parameter of exactly that type at that place.
  template <class T>
  std::optional<T> Parameter(size_t index) const {
    const T* const value = index < Parameters.size() ? std::any_cast<T>(&Parameters[index]) : nullptr;
    return value ? std::optional(*value) : std::nullopt;
  }

  // The popup's object takes it, and every look-up compares with it. By convention the name of its class.
  std::string Name;
  // Below "Popups/".
  std::string TemplateName;
  // The highest is shown first.
  int QueuePriority = kUsualPriority;
  // When its hide starts, or at once when it could not be shown.
  ::Callback<> Callback;
  // After Callback, and only when the close button or the back key closed it.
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

// The short way to ask for a popup by its class: `{.callback = {this, &Hud::Refresh}, .IsForReserve = true}`.
struct PopupOptions {
  PopupData ToData(std::string_view name, int queuePriority = GamePopupData::kUsualPriority) const {
    return {std::string(name), templateName.empty() ? std::string(name) : templateName,
            queuePriority,     callback,
            quickParams,       closeBtnClickCallBack};
  }

  Callback<> callback = {};
  // This option and the two below count for a show, not for the queue. Parked when it closes, and used again by the
  // next show.
  bool IsForReserve = false;
  // Taken from the InScenePopupProvider, not made from a template.
  bool IsInScene = false;
  bool IsHidePreviousPopup = false;
  Callback<> closeBtnClickCallBack = {};
  std::vector<std::any> quickParams = {};
  // Where it is not the popup's name.
  std::string templateName = {};
};
