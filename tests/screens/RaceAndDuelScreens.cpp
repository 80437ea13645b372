/*
 * Shows the car race and the duel at chosen moments. The helpers arrive on a fixed Tuesday, set
 * the pace of the opponents, move the clock forward and write the player's progress into the
 * preferences. Only then do they open a popup or the level's window, so that it starts with this
 * state. RaceAfter and DuelAfter don't show anything themselves but return the function that
 * SCREEN runs later.
 */
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/RaceAndDuel.h"
#include "tools/driver/Screens.h"

namespace {

DateTime RaceTuesday(int minutes = 0) {
  return DateTime(2027, 3, 2, 12, 0, 0, DateTime::Kind::Utc).AddMinutes(minutes);
}

void ArriveOnTuesday(Game& game, const std::string& eventName) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 63);
  EventPlay::Arrive(game, eventName, RaceTuesday());
  // Closes what opened on arrival, so that it doesn't cover the popup for the picture.
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  game.Advance(0.5);
}

// Shows the race after `minutes` minutes and `levels` won levels. If `popup` is empty, shows it beside the level's
// window.
auto RaceAfter(int minutes, int levels, const std::string& popup) {
  // Copies the arguments, because the returned function runs after RaceAfter has ended and its
  // parameters are gone.
  return [=](Game& game) {
    ArriveOnTuesday(game, "CarRaceEvent");
    if (minutes > 0) RaceAndDuel::PaceRacers({200, 120, 300, 600});
    game.SetUtc(RaceTuesday(minutes));
    // The race begins at level 63, so 12 won levels put the player at level 75.
    game.Prefs().Set("Level", 63 + levels);
    popup.empty() ? LevelRoad::OpenDoor(game) : game.Open(popup);
    game.Advance(1);
  };
}

void DuelUntil(Game& game, int minutes, int points) {
  ArriveOnTuesday(game, "DavazuzevIvezaEvent");
  // Minute 0 is the moment of arrival. The rival's pace and the score stay as they are, and
  // `points` has no effect.
  if (minutes == 0) return;
  RaceAndDuel::PaceRival(150);
  game.SetUtc(RaceTuesday(minutes));
  game.Prefs().Set("DavazuzevIvezaScore", points);
}

auto DuelAfter(int minutes, int points) {
  return [=](Game& game) {
    DuelUntil(game, minutes, points);
    game.Open("DavazuzevIveza_PlayerAreaPopup");
  };
}

void RushAndRace(Game& game) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 63);
  game.Prefs().Set("BoosterRushWinStreak", 1);
  // Arrives a day before the others, on Monday at noon, and leaves the clock there. The level then
  // goes from 63 to 66, so three levels are won.
  EventPlay::Arrive(game, "CarRaceEvent", RaceTuesday(-24 * 60));
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  RaceAndDuel::PaceRacers({200, 120, 300, 600});
  game.Prefs().Set("Level", 66);
  LevelRoad::OpenDoor(game);
  game.Advance(1);
}

}  // namespace

SCREEN("CarRaceInfoPopup", RaceAfter(0, 0, "CarRaceInfoPopup"));
SCREEN("CarRaceHintPopUp", RaceAfter(20, 12, "CarRaceHintPopUp"));
SCREEN("CarRacePlayAreaPopup", RaceAfter(31, 12, "CarRacePlayAreaPopup"));
SCREEN("CarRacePlayAreaPopup/start", RaceAfter(0, 0, "CarRacePlayAreaPopup"));
SCREEN("CarRacePlayAreaPopup/won", RaceAfter(25, 15, "CarRacePlayAreaPopup"));
SCREEN("CarRacePlayAreaPopup/lost", RaceAfter(80, 4, "CarRacePlayAreaPopup"));
SCREEN("LevelEnterPopup/rush-and-race", RushAndRace);
SCREEN("CarRaceLevelSidePanel/start", RaceAfter(0, 0, ""));
SCREEN("CarRaceLevelSidePanel/racers", RaceAfter(31, 12, ""));
SCREEN("CarRaceLevelSidePanel/won", RaceAfter(25, 15, ""));

SCREEN("DavazuzevIveza_PlayerAreaPopup", DuelAfter(0, 0));
SCREEN("DavazuzevIveza_PlayerAreaPopup/running", DuelAfter(13, 7));
SCREEN("DavazuzevIveza_PlayerAreaPopup/photo", [](Game& game) {
  DuelAfter(13, 7)(game);
  constexpr char kAddress[] = "photo";
  // Stores the picture under the address before the photos ask for it, so that they can take it
  // from the cache.
  NewProfilePicScript::StoreCacheSprite(kAddress, Sprite::Named("scene/5-tea"));
  for (auto* const photo : PopupManager::Instance->OpenPopups().back()->Object().GetBelow<NewProfilePicScript>(true)) {
    photo->Object().SetActive(true);
    photo->LoadImageUsingTask(kAddress);
  }
  game.Step();
});
// All three endings look at minute 40 with the same pace for the rival. Only the player's points
// differ: 14, 12 or 9.
SCREEN("DavazuzevIveza_PlayerAreaPopup/won", DuelAfter(40, 14));
SCREEN("DavazuzevIveza_PlayerAreaPopup/tied", DuelAfter(40, 12));
SCREEN("DavazuzevIveza_PlayerAreaPopup/lost", DuelAfter(40, 9));

SCREEN("DavazuzevIveza_GamePlayStartPanel", [](Game& game) {
  DuelUntil(game, 13, 7);
  game.Open("DavazuzevIveza_GamePlayStartPanel");
  game.Advance(0.5);
  // Stops the panel's animation. Otherwise the panel would have closed by itself before the picture is taken.
  PopupManager::Instance->CurrentPopup()->Object().Get<Animator>()->Stop();
});

SCREEN("DavazuzevIvezaLevelSidePanel/won-level", [](Game& game) {
  // The score and the clock are set before the level starts, so the win counts on top of a running
  // duel.
  DuelUntil(game, 13, 7);
  EventPlay::EnterLevel(game);
  LevelRoad::Win(game);
});
