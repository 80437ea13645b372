#pragma once

#include <string>

#include "engine/objects/Component.h"

class I_HintPage;

// An event's "i": opens the page that explains it, with its dates.
class EventInfoButtonClickAction final : public Component {
 public:
  static void Describe(Description<EventInfoButtonClickAction>& type);
  // With the event's dates, if it has a timer.
  static I_HintPage* ShowHint(std::string_view page, std::string_view eventName);

  void InfoBtnClick();

 private:
  std::string _resourcePath;
  std::string _eventNameKey;
};
