#include "game/shell/localisation/UI_TimeSpan.h"

#include "engine/json/Format.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"

REGISTER(UI_TimeSpan);

namespace {

struct Unit {
  TimeSpanKeyEnum key;
  int64_t ticks;
};

constexpr Unit kUnits[] = {{TimeSpanKeyEnum::Day, TimeSpan::kTicksPerDay},
                           {TimeSpanKeyEnum::Hour, TimeSpan::kTicksPerHour},
                           {TimeSpanKeyEnum::Minute, TimeSpan::kTicksPerMinute},
                           {TimeSpanKeyEnum::Second, TimeSpan::kTicksPerSecond}};

}  // namespace

void UI_TimeSpan::Describe(Description<UI_TimeSpan>& type) {
  type.Field("DisplayFormat", &UI_TimeSpan::DisplayFormat)
      .Field("DisplayUnit", &UI_TimeSpan::DisplayUnit)
      .Field("_displayLabel", &UI_TimeSpan::_displayLabel)
      .Field("_displayLabelText", &UI_TimeSpan::_displayLabelText)
      .Field("Duration", &UI_TimeSpan::Duration);
}

void UI_TimeSpan::SetTimeSpan(TimeSpan duration) {
  Duration = duration;
  UpdateTranslation();
}

void UI_TimeSpan::UpdateTranslation() {
  if (!IsStarted) return;
  const std::string text = GetLocalizedValue();
  if (_displayLabel) _displayLabel->SetText(text);
  if (_displayLabelText) _displayLabelText->SetText(text);
}

std::string UI_TimeSpan::GetLocalizedValue() const {
  const I_FormatProviderTime* const format = TimeFormatExtensions::GetTimeFormatProvider(DisplayFormat);
  if (!format) return {};
  const TimeSpanKeyEnum largest = MaxDisplayUnit();
  std::vector<std::string> parts;
  int64_t rest = Duration.Ticks();
  for (size_t i = 0; i < std::size(kUnits) && std::ssize(parts) < DisplayUnit; ++i) {
    if (kUnits[i].key > largest) continue;
    const int64_t amount = rest / kUnits[i].ticks;
    rest %= kUnits[i].ticks;
    if (amount == 0 && format->HideZero) continue;
    const std::string_view term = format->UnitKeys[i];
    parts.push_back(term.empty() ? Format("{0:00}", amount) : Terms::Get(term, {amount}));
  }
  return Strings::Join(parts, format->Separator);
}

void UI_TimeSpan::OnStart() {
  IsStarted = true;
  UpdateTranslation();
  Terms::OnChanged.Add(this, &UI_TimeSpan::UpdateTranslation);
}

TimeSpanKeyEnum UI_TimeSpan::MaxDisplayUnit() const {
  for (const Unit& unit : kUnits) {
    if (Duration.Ticks() > unit.ticks) return std::max(unit.key, TimeSpanKeyEnum(DisplayUnit));
  }
  return std::max(TimeSpanKeyEnum::Second, TimeSpanKeyEnum(DisplayUnit));
}
