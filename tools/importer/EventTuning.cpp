/*
 * Moves event schedules and race prizes between the authors' content files and plain JSON files,
 * with the game's own classes doing the reading and writing. The export loads the authored data
 * into these classes and prints what they produce. The import checks the JSON strictly, lets the
 * classes apply it, and compares the data before and after. It then patches just the differing
 * values into the authors' text, so that the layout of the files survives. New texts are collected
 * first and written at the end, so a mistake in either file leaves all content as it was.
 */
#include "tools/importer/EventTuning.h"

#include <map>
#include <regex>

#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "game/core/items/RewardableItemEnum.h"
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
  // Each call makes a new object, so an export or import starts without data from an earlier one.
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
  // The prizes have no file of their own. They are part of the settings of a component in the
  // contest rules, which TakePrizes therefore has to patch.
  const Json::Node prizes = rules["components"]["CarRaceController"]["carRace_Scriptable"];
  if (!Json::ReadInto(*race.CarRaceRewardData, prizes.ToText()))
    throw std::runtime_error(Concat(kRules, ": ", Json::Error()));
  return race;
}

std::string Write(const std::filesystem::path& file, const std::string& json) {
  // Parses the JSON and prints it again with indentation, so that people can edit it.
  WriteTextFile(file, Json::Parse(json).ToText(Json::Indented) + "\n");
  return file;
}

std::string TextOf(const std::filesystem::path& file) {
  const std::optional<std::string> text = ReadWholeFile(file);
  if (!text) throw std::runtime_error("Cannot read " + file.string());
  return *text;
}

// The new text of each changed file, by its path. Nothing is written before all changes have been checked.
using Changes = std::map<std::filesystem::path, std::string>;

// Parses the text, and throws if anything is wrong in it, such as the name of a field. In downloaded data the game
// ignores such mistakes.
template <class T>
Json::Node Checked(const std::string& json, const char* file) {
  const Json::Node node = Json::Parse(json, file);
  // The parser reports its errors through Json::Error, so ask before anything else is parsed.
  if (!Json::Error().empty()) throw std::runtime_error(Json::Error());
  Reading reading(Reading::Strict);
  // This value is thrown away. Reading into it serves to collect problems, of which the first is
  // reported; callers go on with the node.
  T value;
  ValueTypeOf<T>().Read(&value, node, reading);
  if (!reading.Problems().empty()) throw std::runtime_error(reading.Problems().front());
  return node;
}

template <class E>
std::string NameOf(E value) {
  const std::string name = EnumName(value);
  // A name that reads as an integer, such as "9", means that the enum has no name for this value.
  // The message then lists the values that exist.
  if (Json::Node(name).AsInteger()) {
    std::vector<std::string> known;
    for (const EnumEntry& entry : EnumEntriesOf(value)) known.push_back(Concat(entry.value, " (", entry.name, ")"));
    throw std::runtime_error(Concat("There is no value ", name, "; there is ", Strings::Join(known, ", ")));
  }
  return Concat('"', name, '"');
}

// Replaces the value of the field. If the text has no such field, adds it after the last one.
void SetField(std::string& text, const std::string& field, const std::string& value) {
  // Group 1 is the name with its colon, group 2 the value: a string, a flat list, or a bare number
  // or word. For "WeeklyStartDay": "Monday" just "Monday" with its quotes is replaced, so spaces
  // and commas around it stay. The first match in the text counts.
  const std::regex place("(\"" + field + R"re(": *)("[^"]*"|\[[^\]]*\]|[^,}\s]+))re");
  std::smatch found;
  if (std::regex_search(text, found, place)) {
    text.replace(found.position(2), found.length(2), value);
  } else {
    // Relies on the authors' style with a space before the last brace: { "a": 1 } becomes { "a":
    // 1, "b": 2 }. If there is no such brace, insert throws.
    text.insert(text.rfind(" }"), Concat(", \"", field, "\": ", value));
  }
}

// Returns the value as authors write it, with names such as "Monday" in place of numbers.
std::string AuthoredValue(const EventDayData& schedule, const Json::Node& field) {
  const std::string_view name = field.Key();
  // The written JSON holds these enums as numbers. The names are taken from the schedule's typed
  // members, and a number without a name makes NameOf throw.
  if (name == "unlockedType") return NameOf(schedule.unlockedType);
  if (name == "timerType") return NameOf(schedule.timerType);
  if (name == "WeeklyStartDay") return NameOf(schedule.WeeklyStartDay);
  if (name == "WeeklyEndDay") return NameOf(schedule.WeeklyEndDay);
  if (name != "SpecificDays") return field.ToText();
  std::vector<std::string> days;
  for (const Weekday day : schedule.SpecificDays) days.push_back(NameOf(day));
  return "[" + Strings::Join(days, ", ") + "]";
}

// Throws if a record's number and name belong to different events. The game finds an event by its number, everybody
// else by its name.
void CheckNames(const Json::Node& records, const std::vector<std::shared_ptr<EventDayData>>& schedules) {
  for (const Json::Node& record : records) {
    const std::string& name = record["EventName"].Text();
    const auto isMeant = [&](const auto& schedule) {
      // A record may leave its name empty; then its number alone decides.
      return int(schedule->MyEventType) == record["MyEventType"].Int() && (name.empty() || name == schedule->EventName);
    };
    if (std::ranges::none_of(schedules, isMeant)) {
      throw std::runtime_error(
          Concat(kSchedules, ": there is no event \"", name, "\" with \"MyEventType\": ", record["MyEventType"].Int()));
    }
  }
}

void TakeSchedules(const std::string& json, const std::filesystem::path& content, Changes& changes) {
  const Json::Node records = Checked<std::vector<EventDayData>>(json, kSchedules);
  EventTimerHandler& timers = Holder<EventTimerHandler>();
  timers.eventDayDatas = AllSchedules();
  CheckNames(records, timers.eventDayDatas);
  // The import changes the schedules in place, so their old state has to be kept as JSON before it
  // runs.
  std::vector<Json::Node> before;
  for (const auto& schedule : timers.eventDayDatas) before.push_back(Json::Parse(Json::Write(*schedule)));
  timers.JsonData = json;
  timers._LoadDataFromStrig();
  for (size_t i = 0; i < before.size(); ++i) {
    const Json::Node after = Json::Parse(Json::Write(*timers.eventDayDatas[i]));
    const std::filesystem::path file = content / kScheduleFolder / (before[i]["EventName"].Text() + ".json");
    const std::string original = TextOf(file);
    std::string text = original;
    // The event's number links a schedule to its record. A schedule without a record is compared
    // in all its fields, so whatever the import did to it is written as well.
    const auto record = std::ranges::find(records, before[i]["MyEventType"].Int(),
                                          [](const Json::Node& each) { return each["MyEventType"].Int(); });
    for (const Json::Node& field : after) {
      const std::string name(field.Key());
      // Fields that the record leaves out stay as they are.
      if (record != records.end() && !record->Has(name)) continue;
      // Both sides come from the same writer, so equal values have equal texts. Enums are compared
      // as numbers here and turned into names only for the authors' file.
      if (field.ToText() != before[i][name].ToText())
        SetField(text, name, AuthoredValue(*timers.eventDayDatas[i], field));
    }
    if (text != original) changes[file] = text;
  }
}

// Writes the list in one line, in the form used in the rules file, such as [ { "itemType": "Coin",
// "amount": 50 } ]. TakePrizes uses it both to compare lists and as the new text.
std::string ListOf(const std::vector<ItemAmountPair>& rewards) {
  std::vector<std::string> items;
  for (const ItemAmountPair& reward : rewards)
    items.push_back(Concat(R"({ "itemType": )", NameOf(reward.itemType), R"(, "amount": )", reward.amount, " }"));
  return "[ " + Strings::Join(items, ", ") + " ]";
}

void TakePrizes(const std::string& json, const std::filesystem::path& content, Changes& changes) {
  const Json::Node given = Checked<CarRaceRewardData>(json, kRacePrizes);
  CarRaceEventRewardDataSO& race = RacePrizes();
  std::vector<std::string> before;
  for (const CarRaceRankData& place : race.CarRaceRewardData->CarRaceRankDataList)
    before.push_back(ListOf(place.RewardsList));
  const size_t places = given["CarRaceRankDataList"].Size();
  // Places are matched by their position alone, so a missing or extra place would put prizes at
  // the wrong rank or find no list to replace.
  if (places != before.size())
    throw std::runtime_error(Concat(kRacePrizes, ": it has ", places, " places, and the race pays ", before.size()));
  race.JsonData = json;
  race.LoadDataFromStrig();
  const std::filesystem::path file = content / kRules;
  const std::string original = TextOf(file);
  std::string text = original;
  // Starts at the race's own settings, because other parts of the rules before them may also have
  // a "RewardsList".
  size_t at = text.find("\"carRace_Scriptable\"");
  for (size_t place = 0; place < before.size(); ++place) {
    const size_t start = text.find('[', text.find("\"RewardsList\"", at));
    // The first closing bracket ends the list, because a reward contains no list of its own. The 1
    // includes the bracket.
    const size_t end = text.find(']', start) + 1;
    const std::string after = ListOf(race.CarRaceRewardData->CarRaceRankDataList[place].RewardsList);
    // Moves on even if this list is unchanged, or the next place would find it again.
    at = end;
    if (after == before[place]) continue;
    text.replace(start, end - start, after);
    // The new list may have another length. With start 200, end 240 and a new list of 55
    // characters, the search goes on at 255, not at 240.
    at = start + after.size();
  }
  if (text != original) changes[file] = text;
}

}  // namespace

std::vector<std::string> EventTuning::WriteTo(const std::filesystem::path& folder) {
  create_directories(folder);
  EventTimerHandler& timers = Holder<EventTimerHandler>();
  timers.eventDayDatas = AllSchedules();
  timers.SetDataToJson();
  EventsCalenderManager& calendar = Holder<EventsCalenderManager>();
  // The calendar is made from the same schedules as schedules.json. It is for reading only:
  // TakeFrom doesn't look at it.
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
  // One of the two files is enough. With neither, this is probably the wrong folder, and returning
  // "nothing changed" would hide that.
  if (!hasSchedules && !hasPrizes)
    throw std::runtime_error(Concat(folder.string(), " has neither ", kSchedules, " nor ", kRacePrizes));
  Changes changes;
  if (hasSchedules) TakeSchedules(TextOf(folder / kSchedules), content, changes);
  if (hasPrizes) TakePrizes(TextOf(folder / kRacePrizes), content, changes);
  std::vector<std::string> changed;
  for (const auto& [file, text] : changes) {
    WriteTextFile(file, text);
    changed.push_back(file);
  }
  return changed;
}
