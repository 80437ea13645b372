#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/time/TimeSpan.h"
#include "game/shell/localisation/I_FormatProviderTime.h"
#include "game/shell/localisation/Placeholders.h"

class Text;

// Shows a duration with its largest units, for example "2 days 5 hours".
class UI_TimeSpan : public Component {
 public:
  static void Describe(Description<UI_TimeSpan>& type);

  void SetTimeSpan(TimeSpan duration);
  // Does nothing until the label's OnStart has run.
  void UpdateTranslation();
  std::string GetLocalizedValue() const;
  // Returns the parameter that replaces "[[timespan]]" in a LocalizationLabelBase.
  ReplacementList LabelReplacement() const { return {"timespan", GetLocalizedValue()}; }

  void OnStart() override;

  TimeFormatEnum DisplayFormat = TimeFormatEnum::Default;
  // The maximum number of units. A stopwatch always shows exactly this many: with 2, 30 seconds are "00:30".
  int DisplayUnit = 2;
  TimeSpan Duration;

 protected:
  bool IsStarted = false;

 private:
  TimeSpanKeyEnum MaxDisplayUnit() const;

  Ref<Text> _displayLabel;
  Ref<Text> _displayLabelText;
};
