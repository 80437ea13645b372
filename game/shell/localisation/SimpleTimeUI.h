#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/shell/localisation/I_LocalizationSub.h"

class MyLocalizationManager;
class Text;

// Shows how much time is left on the server's clock: "2d", "01h 05m" or "00m 59s". At the end it shows "00h 00m 00s".
class SimpleTimeUI : public Component, public I_LocalizationSub {
 public:
  static void Describe(Description<SimpleTimeUI>& type);

  // Starts a countdown. It stops when the object is deactivated.
  virtual void Set(double seconds);

  void LanguageChanged(const ChangedLanguageSignal& signal) override;
  void Subscribe() override;
  void CancelSubscription() override;
  void OnStart() override { Subscribe(); }
  void OnDestroyed() override { CancelSubscription(); }

 protected:
  // Called after each refresh. `seconds` is only the seconds part of the remaining time, from 0 to 59.
  virtual void OnStep(int /*seconds*/) {}

  float wait = 1;

 private:
  Routine Display();

  Ref<MyLocalizationManager> _localizationManager;
  Ref<Text> text;
  DateTime endTime;
  bool _isSubcribed = false;
};
