#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/time/TimeSpan.h"
#include "game/shell/localisation/I_FormatProviderTime.h"
#include "game/shell/localisation/Placeholders.h"

class Text;

// Shows a duration by its largest units.
class UI_TimeSpan : public Component {
 public:
  static void Describe(Description<UI_TimeSpan>& type);

  void SetTimeSpan(TimeSpan duration);
  // Does nothing before the label has started.
  void UpdateTranslation();
  std::string GetLocalizedValue() const;
  // The pair that fills "[[timespan]]" in a localised label.
  ReplacementList LabelReplacement() const { return {"timespan", GetLocalizedValue()}; }

  void OnStart() override;

  TimeFormatEnum DisplayFormat = TimeFormatEnum::Default;
  // How many units show at most. The largest is at least this TimeSpanKeyEnum.
  int DisplayUnit = 2;
  TimeSpan Duration;

 protected:
  bool IsStarted = false;

 private:
  TimeSpanKeyEnum MaxDisplayUnit() const;

  Ref<Text> _displayLabel;
  Ref<Text> _displayLabelText;
};
