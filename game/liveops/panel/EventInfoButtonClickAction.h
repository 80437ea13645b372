#pragma once

#include <string>

#include "engine/objects/Component.h"

class I_HintPage;

// The "i" button of an event. Opens the page that explains the event.
class EventInfoButtonClickAction final : public Component {
 public:
  static void Describe(Description<EventInfoButtonClickAction>& type);
  // Opens the page `page`, with the event's dates if the event has a timer.
  static I_HintPage* ShowHint(std::string_view page, std::string_view eventName);

  void InfoBtnClick();

 private:
  std::string _resourcePath;
  std::string _eventNameKey;
};
