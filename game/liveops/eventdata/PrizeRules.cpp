// What the check of the content asks of the prizes that stand twice: in the game, for who plays offline, and with the
// content server, which wins; or where they are paid and where they are shown.
#include <algorithm>

#include "engine/app/ContentCheck.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"

namespace {

constexpr char kServed[] = "content/server/tandrel/tilvessa/android/a/AllEventRewardFile.json";

struct Twin {
  std::string_view sheet;
  const char* file;
  // Of a file with several tracks: the field of the sheet's.
  std::string_view track = {};
};
constexpr Twin kTwins[] = {{"CarRace", "templates/contests/rules.json"},
                           {"TeamTreasure", "templates/teamevents/rules.json"},
                           {"UpdateVersion", "templates/Popups/UpdateClaimPopup.json"},
                           {"CookPass_MainPanel", "collections/passes/Cafe.json"},
                           {"EndlessTreasure_MainPanel", "templates/endless/chains.json"},
                           {"DishHarvest_MainPanel", "collections/HarvestDataFile.json", "NormalRewardData"},
                           {"Playtime", "collections/daily/PlayTimeSteps.json"},
                           {"ChefFortune_MainPanel", "collections/fortune/main.json"},
                           {"SpinWheel_Free", "collections/wheels/lucky.json"},
                           {"TeamQuest_ChestData", "collections/TeamQuestData.json"},
                           {"TeamQuest_FirstRankData", "collections/TeamQuestData.json"},
                           {"VipOffer", "collections/VipOffers.json"}};

using Prize = std::pair<std::string, int>;

// The fields in which the files have a prize's kind and its amount.
constexpr std::pair<std::string_view, std::string_view> kForms[] = {
    {"itemType", "amount"}, {"RewardType", "RewardAmount"}, {"rewardType", "rewardAmount"}};

void Gather(const Json::Node& node, std::vector<Prize>& prizes) {
  for (const auto& [kind, amount] : kForms) {
    if (node.Has(kind) && node.Has(amount)) prizes.emplace_back(node[kind].Text(), node[amount].Int());
  }
  if (node.IsList() && node.Size() == 2 && node[0].IsText() && node[1].IsNumber()) {
    prizes.emplace_back(node[0].Text(), node[1].Int());
  }
  for (const Json::Node& part : node) Gather(part, prizes);
}

void GatherTrack(const Json::Node& node, std::string_view track, std::vector<Prize>& prizes) {
  if (node.Key() == track) return Gather(node, prizes);
  for (const Json::Node& part : node) GatherTrack(part, track, prizes);
}

const ContentRule kServedPrizesAreThoseOfTheGame([](Reading& faults) {
  const std::optional<std::string> text = ReadWholeFile(Setup::ProjectFolder() / kServed);
  for (const Json::Node& sheet : Json::Parse(text.value_or("[]"), kServed)) {
    const auto twin = std::ranges::find(kTwins, sheet["SheetName"].Text(), &Twin::sheet);
    if (twin == std::end(kTwins) || sheet["Data"].Size() == 0) continue;
    std::vector<Prize> served, own;
    Gather(sheet["Data"], served);
    GatherTrack(ContentFiles::ReadJson(twin->file), twin->track, own);
    if (!std::ranges::search(own, served).empty()) continue;
    faults.Complain(sheet["SheetName"], Concat("the prizes of ", twin->sheet, " are not those of content/", twin->file,
                                               "; whoever changes one changes both"));
  }
});

// A window may write its prize's amount as a text of its own.
void CheckShownAmounts(const Json::Node& node, const std::vector<Prize>& paid, Reading& faults) {
  const std::string shown = node.Has("from") ? Strings::Replace(node["amount"].Text(), "+", "") : std::string();
  const bool isNumber = !shown.empty() && std::ranges::all_of(shown, [](char c) { return c >= '0' && c <= '9'; });
  const auto pays = [&](const Prize& prize) { return Concat(prize.second) == shown; };
  if (isNumber && std::ranges::none_of(paid, pays)) {
    faults.Complain(node["amount"], Concat("shows ", shown, ", which is the amount of no prize in this file"));
  }
  for (const Json::Node& part : node) CheckShownAmounts(part, paid, faults);
}

const ContentRule kWindowsShowWhatTheyPay([](Reading& faults) {
  for (const std::string& file : ContentFiles::List("templates/Popups", ".json")) {
    const Json::Node window = ContentFiles::ReadJson(file);
    std::vector<Prize> paid;
    Gather(window, paid);
    if (!paid.empty()) CheckShownAmounts(window, paid, faults);
  }
});

}  // namespace
