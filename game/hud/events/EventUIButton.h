#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Button;
class Image;
class Text;

// A live event's button on the main screen. The event's start check says what a click does, and fills the labels.
class EventUIButton final : public Component {
 public:
  static void Describe(Description<EventUIButton>& type);

  void InitMe();
  bool IsEventActive() const;
  bool IsEventNeverStarted() const;
  // In place of the earlier one.
  void SetOnClick(const Callback<>& action);

  void OnStart() override { InitMe(); }

  Ref<GameObject> LockedButton;
  Ref<GameObject> UnlockedButton;
  Ref<GameObject> NotificationObject;
  Ref<Text> ButtonTimerText;
  Ref<Image> ButtonImage;
  Ref<Text> ButtonLockedText;
  Ref<Button> ClickButton;
  // Where the store holds "Yes" or "No".
  std::string EventKey;
  bool _IsEventActive = false;
};
