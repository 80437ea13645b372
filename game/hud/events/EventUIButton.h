#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Button;
class Image;
class Text;

// A live event's button on the main screen. The event's start check sets the action for a click and fills the labels.
class EventUIButton final : public Component {
 public:
  static void Describe(Description<EventUIButton>& type);

  void InitMe();
  bool IsEventActive() const;
  bool IsEventNeverStarted() const;
  // Sets the action for a click, and replaces the one that was set before.
  void SetOnClick(const Callback<>& action);

  void OnStart() override { InitMe(); }

  Ref<GameObject> LockedButton;
  Ref<GameObject> UnlockedButton;
  Ref<GameObject> NotificationObject;
  Ref<Text> ButtonTimerText;
  Ref<Image> ButtonImage;
  Ref<Text> ButtonLockedText;
  Ref<Button> ClickButton;
  // The key in the local store that says whether the event runs. The value is "Yes" or "No". Without a value, the event
  // has never started.
  std::string EventKey;
  bool _IsEventActive = false;
};
