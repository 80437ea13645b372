#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class WeekMonthlyEventTimer;

// The base of an event's start check, which stands beside its timer in the main scene. The timer calls StartThisEvent
// once it has decided, and UnlockedBtnClick when it has let the player through; a template need not bind either.
class MyEventsInitializer : public Component {
 public:
  static void Describe(Description<MyEventsInitializer>& type);

  virtual bool IsEventAvailable() const = 0;
  virtual std::string GetResourcePath() const { return ResourcePath; }
  virtual void StartThisEvent() = 0;
  virtual void InitEventUIButton() = 0;
  virtual void TerminateEvent() {}
  virtual bool IsClaimAvailable() const { return false; }
  // Though its days are over, the player may still enter.
  virtual bool CanEnterAfterEnd() const { return IsClaimAvailable(); }
  // Something that the player has not seen begins, or waits for him: its window opens by itself at home.
  virtual bool IsToBeShown() const { return false; }
  // What it wants of the network and the clock is there, and its button is in the scene.
  bool CanEnterNow() const;
  // Past the last level there is nothing to begin; who stands to win something still wants to see it.
  virtual bool IsWorthEntering() const;

  // Goes on to DataLoadResult while the event runs, else says why not.
  virtual void UnlockedBtnClick();
  // Opens the event's main popup.
  virtual void DataLoadResult(bool isLoaded) = 0;
  bool CheckIsUnlockedAt() const;
  void OpenedEventOnce();

  void OnCreated() override;
  // Lets the button's entry in the news feed ask IsClaimAvailable.
  void OnEnabled() override;

 protected:
  // Makes the event's own object from its template; MyEvent gets none when that is missing.
  Routine GenerateEventInScene(std::string eventName, Callback<GameObject*> MyEvent);

  std::string ResourcePath;
  Ref<WeekMonthlyEventTimer> timeScript;
};
