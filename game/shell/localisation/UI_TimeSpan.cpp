#include "game/shell/localisation/UI_TimeSpan.h"

#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/time/TimeUnits.h"
#include "game/shell/localisation/MyLocalizationManager.h"

REGISTER(UI_TimeSpan);

namespace {

struct Unit {
  TimeSpanKeyEnum key;
  const char* placeholder;
  int64_t ticks;
};

constexpr Unit kUnits[] = {{TimeSpanKeyEnum::Day, "Day", TimeSpan::kTicksPerDay},
                           {TimeSpanKeyEnum::Hour, "Hour", TimeSpan::kTicksPerHour},
                           {TimeSpanKeyEnum::Minute, "Minute", TimeSpan::kTicksPerMinute},
                           {TimeSpanKeyEnum::Second, "Second", TimeSpan::kTicksPerSecond}};

std::string UnitText(const I_FormatProviderTime& format, size_t unit, int64_t amount, bool isFirst) {
  const std::string_view entry = format.UnitKeys[2 * unit + (amount < 2 ? 1 : 0)];
  MyLocalizationManager* const translator = format.UnitsAreTerms ? MyLocalizationManager::Instance.Get() : nullptr;
  return Placeholders::Fill(format.BaseFormat,
                            {"Separator", std::string(isFirst ? "" : format.Separator), "Amount",
                             Format(Concat("{0:", format.NumberFormat, "}"), amount), "Unit",
                             translator ? translator->GetLocalizedString(entry) : TimeUnits::Translate(entry)});
}

}  // namespace

void UI_TimeSpan::Describe(Description<UI_TimeSpan>& type) {
  type.Field("DisplayFormat", &UI_TimeSpan::DisplayFormat)
      .Field("DisplayUnit", &UI_TimeSpan::DisplayUnit)
      .Field("twoDigits", &UI_TimeSpan::twoDigits)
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
  const std::string text = ShownText();
  if (_displayLabel) _displayLabel->SetText(text);
  if (_displayLabelText) _displayLabelText->SetText(text);
}

std::string UI_TimeSpan::GetLocalizedValue() const {
  const I_FormatProviderTime* const provider = TimeFormatExtensions::GetTimeFormatProvider(DisplayFormat);
  if (!provider) return {};
  I_FormatProviderTime format = *provider;
  if (twoDigits) format.NumberFormat = "D2";
  const TimeSpanKeyEnum largest = MaxDisplayUnit();
  ReplacementList parts;
  int64_t rest = Duration.Ticks();
  int written = 0;
  for (size_t i = 0; i < std::size(kUnits) && written < DisplayUnit; ++i) {
    if (kUnits[i].key > largest) continue;
    const int64_t amount = rest / kUnits[i].ticks;
    rest %= kUnits[i].ticks;
    if (amount == 0 && format.HideZero) continue;
    parts.insert(parts.end(), {kUnits[i].placeholder, UnitText(format, i, amount, written == 0)});
    ++written;
  }
  return parts.empty() ? "" : Placeholders::Displayable(Placeholders::Fill(format.TimeOrderFormat, parts));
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
