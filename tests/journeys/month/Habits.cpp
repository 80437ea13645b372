#include "tests/journeys/month/Habits.h"

#include <map>

namespace {

using Buttons = std::vector<std::string>;

const Buttons kUsualWishes = {"claim",  "collect",  "take",  "tapToClaim", "claimChest",
                              "@Claim", "@Collect", "start", "download"};
const Buttons kUsualWaysOut = {"done", "continue", "great", "understood", "close", "skip"};

const std::map<std::string, Buttons> kWishes = {
    {"LevelEnterPopup", {}},
    {"level's opening", {}},
    {"LevelSuccessPopup", {}},
    {"OutOfMovePopUp", {}},
    {"Shop_PopUp", {}},
    // Between two episodes the list of tasks has these two buttons.
    {"TasksPopup", {"@Download", "cards/help"}},
    {"AllBundleDownloadPopup", {"thisArea", "allAreas"}},
    {"EndlessTreasureController", {"free", "boosterTab", "coinTab", "mainTab"}},
    {"TeamQuestMainPopUp", {"claim", "TeamQuest_1"}},
    {"TeamQuestEventQuestInfoPopUp", {"@Choose"}},
    {"DavazuzevIveza_PlayerAreaPopup", {"play"}},
    {"CommunityPopupCotroller", {"help", "ask"}},
    {"BoosterHarvestFirstTimePopUp", {"play"}},
    {"JackpotSpinerPopUp", {"free", "spin"}},
    {"SecretHatFreePlayPopUp", {"free"}},
    {"SecretHatPlayAreaPopUp", {"place2", "take"}},
    {"SecretHatExitAndClaimPopup", {"no"}},
    {"SecretHatExitPopup", {"no"}},
    {"SecretHatGameOverPopUp", {"giveUp"}},
};

const std::map<std::string, Buttons> kWaysOut = {
    {"StarInfoPopup", {"frame"}},
    // Close the season pass with the back key. It also collects the prizes that have scrolled out of sight.
    {"SeasonPassUIPanel", {}},
    {"FrozenQuestMainPopUp", {"shade", "close"}},
};

// These screens count up or move their figures before they pay.
const std::map<std::string, double> kPatience = {
    {"HenryFortuneMainPopUp", 4}, {"FrozenQuestMainPopUp", 3}, {"CarRacePlayAreaPopup", 3},
    {"level's opening", 3},       {"TasksPopup", 6},           {"GranyMissionPopUp", 3}};

}  // namespace

double Habits::PatienceOn(const std::string& screen) {
  return kPatience.contains(screen) ? kPatience.at(screen) : 1.25;
}

Buttons Habits::WishesOn(const std::string& screen) {
  return kWishes.contains(screen) ? kWishes.at(screen) : kUsualWishes;
}

Buttons Habits::WaysOutOf(const std::string& screen) {
  return kWaysOut.contains(screen) ? kWaysOut.at(screen) : kUsualWaysOut;
}
