#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/shell/localisation/I_LocalizationSub.h"

class MyLocalizationManager;
class Text;

// Shows the time that is left on the server clock: "2d", "01h 05m", "00m 59s", and "00h 00m 00s" at the end.
class SimpleTimeUI : public Component, public I_LocalizationSub {
 public:
  static void Describe(Description<SimpleTimeUI>& type);

  // Counts down until the object is deactivated.
  virtual void Set(double seconds);

  void LanguageChanged(const ChangedLanguageSignal& signal) override;
  void Subscribe() override;
  void CancelSubscription() override;
  void OnStart() override { Subscribe(); }
  void OnDestroyed() override { CancelSubscription(); }

 protected:
  // After each refresh, with the seconds part of what is left.
  virtual void OnStep(int /*seconds*/) {}

  float wait = 1;

 private:
  Routine Display();

  Ref<MyLocalizationManager> _localizationManager;
  Ref<Text> text;
  DateTime endTime;
  bool _isSubcribed = false;
};
