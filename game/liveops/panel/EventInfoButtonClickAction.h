#pragma once

#include <string>

#include "engine/objects/Component.h"

class PopupManager;

// An event's "i": opens the page that explains it, with its dates.
class EventInfoButtonClickAction final : public Component {
 public:
  static void Describe(Description<EventInfoButtonClickAction>& type);

  void InfoBtnClick();

 private:
  std::string _resourcePath;
  std::string _eventNameKey;
  Ref<PopupManager> popupManager;
};
