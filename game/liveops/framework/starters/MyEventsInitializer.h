#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class WeekMonthlyEventTimer;

// The base of an event's "start check", a component on the event's button beside WeekMonthlyEventTimer. It decides what
// the button shows and opens.
// The timer calls StartThisEvent when it has checked the schedule, and UnlockedBtnClick when the player presses the
// button and may enter. OnCreated connects both, so templates needn't.
class MyEventsInitializer : public Component {
 public:
  static void Describe(Description<MyEventsInitializer>& type);

  virtual bool IsEventAvailable() const = 0;
  virtual std::string GetResourcePath() const { return ResourcePath; }
  virtual void StartThisEvent() = 0;
  virtual void InitEventUIButton() = 0;
  virtual void TerminateEvent() {}
  virtual bool IsClaimAvailable() const { return false; }
  // True if the player can enter although the event is over, usually to claim a prize.
  virtual bool CanEnterAfterEnd() const { return IsClaimAvailable(); }
  // True if the event's window should open by itself on the main screen, because something new begins or a prize waits.
  virtual bool IsToBeShown() const { return false; }
  // True if the event's button is visible. If the event needs a network, there must also be one, and the device's clock
  // must be right.
  bool CanEnterNow() const;
  // False if the player has no levels left to play. Contests override this, because the player may still win a prize
  // with the points they have.
  virtual bool IsWorthEntering() const;

  // Calls DataLoadResult if the player can enter the event. Otherwise tells them why not.
  virtual void UnlockedBtnClick();
  // Opens the event's main window.
  virtual void DataLoadResult(bool isLoaded) = 0;
  bool CheckIsUnlockedAt() const;
  void OpenedEventOnce();

  void OnCreated() override;
  // Tells the NewsFeedEventBtnState on the same button how to find out whether a prize waits.
  void OnEnabled() override;

 protected:
  // Creates an object from the event's own template, such as the badge on its button, and passes it to `MyEvent`.
  // Passes null if the template is missing.
  Routine GenerateEventInScene(std::string eventName, Callback<GameObject*> MyEvent);

  std::string ResourcePath;
  Ref<WeekMonthlyEventTimer> timeScript;
};
