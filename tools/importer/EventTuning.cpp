#include "tools/importer/EventTuning.h"

#include <regex>

#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "game/liveops/eventdata/tuning/CarRaceEventRewardDataSO.h"
#include "game/liveops/eventdata/tuning/EventTimerHandler.h"
#include "game/liveops/eventdata/tuning/EventsCalenderManager.h"
#include "tools/translate/TextFile.h"

namespace {

constexpr char kSchedules[] = "schedules.json";
constexpr char kCalendar[] = "calendar.json";
constexpr char kRacePrizes[] = "race-prizes.json";
constexpr char kScheduleFolder[] = "collections/schedules/";
constexpr char kRules[] = "templates/contests/rules.json";

template <class T>
T& Holder() {
  return GameObject::Create("tuning").Add<T>();
}

std::vector<std::shared_ptr<EventDayData>> AllSchedules() {
  std::vector<std::shared_ptr<EventDayData>> schedules;
  for (const std::string& path : Assets::Paths<EventDayData>(kScheduleFolder))
    schedules.push_back(Assets::Load<EventDayData>(path));
  return schedules;
}

CarRaceEventRewardDataSO& RacePrizes() {
  CarRaceEventRewardDataSO& race = Holder<CarRaceEventRewardDataSO>();
  race.myEvent = AllEvents::Car_Race;
  const Json::Node rules = ContentFiles::ReadJson(kRules);
  const Json::Node prizes = rules["components"]["CarRaceController"]["carRace_Scriptable"];
  if (!Json::ReadInto(*race.CarRaceRewardData, prizes.ToText()))
    throw std::runtime_error(Concat(kRules, ": ", Json::Error()));
  return race;
}

std::string Write(const std::filesystem::path& file, const std::string& json) {
  WriteTextFile(file, Json::Parse(json).ToText(Json::Indented) + "\n");
  return file;
}

std::string TextOf(const std::filesystem::path& file) {
  const std::optional<std::string> text = ReadWholeFile(file);
  if (!text) throw std::runtime_error("Cannot read " + file.string());
  return *text;
}

// Puts the value where the field stands, or else behind the last one.
void SetField(std::string& text, const std::string& field, const std::string& value) {
  const std::regex place("(\"" + field + R"re(": *)("[^"]*"|\[[^\]]*\]|[^,}\s]+))re");
  std::smatch found;
  if (std::regex_search(text, found, place)) {
    text.replace(found.position(2), found.length(2), value);
  } else {
    text.insert(text.rfind(" }"), Concat(", \"", field, "\": ", value));
  }
}

// As authors write it: with names.
std::string AuthoredValue(const EventDayData& schedule, const Json::Node& field) {
  const auto quoted = [](auto value) { return Concat('"', EnumName(value), '"'); };
  const std::string_view name = field.Key();
  if (name == "unlockedType") return quoted(schedule.unlockedType);
  if (name == "timerType") return quoted(schedule.timerType);
  if (name == "WeeklyStartDay") return quoted(schedule.WeeklyStartDay);
  if (name == "WeeklyEndDay") return quoted(schedule.WeeklyEndDay);
  if (name != "SpecificDays") return field.ToText();
  std::vector<std::string> days;
  for (const Weekday day : schedule.SpecificDays) days.push_back(quoted(day));
  return "[" + Strings::Join(days, ", ") + "]";
}

void TakeSchedules(const std::string& json, const std::filesystem::path& content, std::vector<std::string>& changed) {
  EventTimerHandler& timers = Holder<EventTimerHandler>();
  timers.eventDayDatas = AllSchedules();
  std::vector<Json::Node> before;
  for (const auto& schedule : timers.eventDayDatas) before.push_back(Json::Parse(Json::Write(*schedule)));
  timers.JsonData = json;
  timers._LoadDataFromStrig();
  for (size_t i = 0; i < before.size(); ++i) {
    const Json::Node after = Json::Parse(Json::Write(*timers.eventDayDatas[i]));
    const std::filesystem::path file = content / kScheduleFolder / (before[i]["EventName"].Text() + ".json");
    const std::string original = TextOf(file);
    std::string text = original;
    for (const Json::Node& field : after) {
      const std::string name(field.Key());
      if (field.ToText() != before[i][name].ToText())
        SetField(text, name, AuthoredValue(*timers.eventDayDatas[i], field));
    }
    if (text == original) continue;
    WriteTextFile(file, text);
    changed.push_back(file);
  }
}

std::string ListOf(const std::vector<ItemAmountPair>& rewards) {
  std::vector<std::string> items;
  for (const ItemAmountPair& reward : rewards)
    items.push_back(Concat(R"({ "itemType": ")", EnumName(reward.itemType), R"(", "amount": )", reward.amount, " }"));
  return "[ " + Strings::Join(items, ", ") + " ]";
}

void TakePrizes(const std::string& json, const std::filesystem::path& content, std::vector<std::string>& changed) {
  CarRaceEventRewardDataSO& race = RacePrizes();
  std::vector<std::string> before;
  for (const CarRaceRankData& place : race.CarRaceRewardData->CarRaceRankDataList)
    before.push_back(ListOf(place.RewardsList));
  race.JsonData = json;
  race.LoadDataFromStrig();
  const std::filesystem::path file = content / kRules;
  const std::string original = TextOf(file);
  std::string text = original;
  size_t at = text.find("\"carRace_Scriptable\"");
  for (size_t place = 0; place < before.size(); ++place) {
    const size_t start = text.find('[', text.find("\"RewardsList\"", at));
    const size_t end = text.find(']', start) + 1;
    const std::string after = ListOf(race.CarRaceRewardData->CarRaceRankDataList[place].RewardsList);
    at = end;
    if (after == before[place]) continue;
    text.replace(start, end - start, after);
    at = start + after.size();
  }
  if (text == original) return;
  WriteTextFile(file, text);
  changed.push_back(file);
}

}  // namespace

std::vector<std::string> EventTuning::WriteTo(const std::filesystem::path& folder) {
  create_directories(folder);
  EventTimerHandler& timers = Holder<EventTimerHandler>();
  timers.eventDayDatas = AllSchedules();
  timers.SetDataToJson();
  EventsCalenderManager& calendar = Holder<EventsCalenderManager>();
  calendar.eventsData.EventList = timers.eventDayDatas;
  calendar.CreateCSVListClass();
  CarRaceEventRewardDataSO& race = RacePrizes();
  race.SetDataToJson();
  return {Write(folder / kSchedules, timers.JsonData), Write(folder / kCalendar, calendar.JsonData),
          Write(folder / kRacePrizes, race.JsonData)};
}

std::vector<std::string> EventTuning::TakeFrom(const std::filesystem::path& folder,
                                               const std::filesystem::path& content) {
  const bool hasSchedules = exists(folder / kSchedules);
  const bool hasPrizes = exists(folder / kRacePrizes);
  if (!hasSchedules && !hasPrizes)
    throw std::runtime_error(Concat(folder.string(), " has neither ", kSchedules, " nor ", kRacePrizes));
  std::vector<std::string> changed;
  if (hasSchedules) TakeSchedules(TextOf(folder / kSchedules), content, changed);
  if (hasPrizes) TakePrizes(TextOf(folder / kRacePrizes), content, changed);
  return changed;
}
