/*
 * Presses through the story and its levels without a player. Help serves the story and HelpInLevel
 * the levels. Twice a second they look at the popup in front and answer it from a table of wanted
 * buttons or with the back key. When no popup is open, Help turns to the scene itself. Patience
 * watches alongside and tries other buttons on a popup that stays too long.
 */
#include "game/devtools/story/StoryHand.h"

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Scratch.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/core/app/SceneNames.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/interactions/scratch/DovraneMaskUI.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/shell/popups/PopupManager.h"

namespace {

constexpr float kGlance = 0.5f;
// Twelve glances, half a second apart, are about six seconds.
constexpr int kPatientGlances = 12;
constexpr int kCoinsForACountdown = 5000;

// Buttons by popup; of several the first that can be pressed.
using Wishes = std::span<const std::pair<std::string_view, std::string_view>>;

// Order matters where a popup is listed more than once. In the task list, "download" is tried
// first, then "help", and "pay" last.
constexpr std::pair<std::string_view, std::string_view> kWanted[] = {{"RibbonRewardChestScreen", "done"},
                                                                     {"RibbonRewardScreen", "done"},
                                                                     {"MansionEpisodeCompletePopup", "done"},
                                                                     {"TimedTaskPopup", "finish"},
                                                                     {"NameEnterPopup", "ok"},
                                                                     {"PetNameEnterPopup", "ok"},
                                                                     {"LetterPopup", "continue"},
                                                                     {"TasksPopup", "cards/download"},
                                                                     {"TasksPopup", "cards/help"},
                                                                     {"TasksPopup", "pay"}};

constexpr std::pair<std::string_view, std::string_view> kWantedInLevel[] = {{"LevelSuccessPopup", "continue"},
                                                                            {"OutOfMovePopUp", "close"},
                                                                            {"LevelOutOfMovesPopup", "close"},
                                                                            {"LevelEnterPopup", "retry"}};

// "cards/help" is any "help" below "cards".
bool Press(const GameObject& screen, std::string_view path) {
  // For "cards/help" the search is for "help" below "cards". Without a slash, npos + 1 wraps
  // around to 0, so the whole path is taken as the button's name.
  const size_t slash = path.find('/');
  const GameObject* const area = slash == path.npos ? &screen : screen.Find(path.substr(0, slash));
  if (!area || !area->IsActiveHere()) return false;
  for (Button* const button : area->GetBelow<Button>()) {
    // Goes on past a button that can't be pressed, since a later one of the same name may work.
    if (button->Object().Name() != path.substr(slash + 1) || !Input::IsInteractable(button->Object())) continue;
    button->Click();
    return true;
  }
  return false;
}

bool IsAmong(Wishes wishes, const GamePopup& popup) {
  // Compares the popup itself, not just its name, so a listed popup that is open behind this one
  // doesn't count.
  return std::ranges::any_of(wishes,
                             [&](const auto& wish) { return PopupManager::Instance->FindOpen(wish.first) == &popup; });
}

// Some popups do not hear the back key. After a while their buttons are tried in turn.
class Patience {
 public:
  explicit Patience(Wishes known) : known(known) {}

  void LookAt(GamePopup* popup) {
    // A different popup, or none, starts the count again.
    if (std::exchange(watched, popup) != popup) glances = 0;
    // Popups in the table are never counted, so no button outside the table is pressed on them
    // from here.
    if (!popup || IsAmong(known, *popup) || ++glances < kPatientGlances) return;
    std::vector<Button*> buttons = popup->Object().GetBelow<Button>();
    std::erase_if(buttons, [](const Button* button) { return !Input::IsInteractable(button->Object()); });
    // The count keeps growing, so each glance moves on to the next button. With three buttons,
    // glance 12 presses index 0, glance 13 index 1 and glance 14 index 2. The check for an empty
    // list also prevents a division by zero.
    if (!buttons.empty()) buttons[size_t(glances) % buttons.size()]->Click();
  }

 private:
  Wishes known;
  Ref<GamePopup> watched;
  int glances = 0;
};

bool IsListBusy(const TasksPopup& list) {
  const auto* const gifts = list.Object().GetFirstBelow<EpisodeGiftBoxDetail>();
  return !list.EnterAnimationFinished || (gifts && gifts->IsBlockerEnable());
}

void AnswerPopup(GamePopup& popup) {
  PopupManager& popups = *PopupManager::Instance;
  if (auto* const list = dynamic_cast<TasksPopup*>(&popup)) {
    // A busy list is left alone until a later glance.
    if (IsListBusy(*list)) return;
    // The episode's card downloads without asking.
    if (!list->IsStoryShown() && list->Object().Find("fetch")->IsActiveHere()) return list->ShowTabMe("Episodes");
  }
  if (popups.FindOpen("NoStarPopup") == &popup) {
    popup.Close();
    // If the list stayed open, a later glance could press "pay" again and bring the same popup
    // back.
    if (auto* const list = popups.GetActivePopup<TasksPopup>()) list->Close();
    return;
  }
  if (popups.FindOpen("TimedTaskPopup") == &popup &&
      DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < kCoinsForACountdown) {
    // Done before the table is searched, so the coins are there when "finish" is pressed. 1200
    // coins become 5000, while 7000 stay as they are.
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, kCoinsForACountdown);
  }
  for (const auto& [name, button] : kWanted) {
    // If the press fails, the search goes on, so a later entry for the same popup gets its turn.
    if (popups.FindOpen(name) == &popup && Press(popup.Object(), button)) return;
  }
  // Whatever else has come over the open list would hold it up for good.
  if (!IsAmong(kWanted, popup) && popups.IsOpen<TasksPopup>()) popup.OnEscapePressed();
}

// A hidden picture of the story has no skip button.
void RubClean(Dovrane::DovraneMaskUI& mask) {
  constexpr int kTouchesInARow = 16;
  const Camera* const camera = Canvas::CameraOf(mask.Object());
  if (!camera) return;
  const Box cover = mask.Object().Get<Scratch>()->Bounds();
  for (int touch = 0; touch < kTouchesInARow * kTouchesInARow; ++touch) {
    const int row = touch / kTouchesInARow;
    // Adding 0.5 aims at the middle of each cell in a grid of 16 by 16. Touch 17 is in row 1,
    // column 1, and lands at 1.5 / 16, about 9% of the width and height. The last touch, 255,
    // lands at about 97%.
    const Vec2 share = (Vec2(touch % kTouchesInARow, row) + Vec2(0.5f, 0.5f)) / kTouchesInARow;
    mask.OnDragging(camera->WorldToScreen(cover.min + cover.Size() * share));
  }
}

void AnswerScene() {
  const Ref<MakeOverChoiceScrollGenerator> choices = MakeOverChoiceScrollGenerator::Instance;
  // An open choice comes first, then the skip button, and the masks last. Whichever is handled
  // ends this glance for the others.
  if (choices && choices->IsOpen()) return choices->OnPressOkClick();
  const GameObject* const canvas = Scenes::Find("MainCanvas");
  if (canvas && Press(*canvas, "skipTask")) return;
  for (auto* const mask : Scenes::FindAll<Dovrane::DovraneMaskUI>()) {
    // Masks that need a tool, haven't started or are already revealed are left out.
    if (mask->IsRunning() && mask->dragTools.empty() && !mask->IsRevealed()) RubClean(*mask);
  }
}

void AnswerInLevel(GamePopup& popup) {
  // Comes before any button, so that "retry" is not pressed with no life left.
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Life) == 0) DataStoreManager::SetAmount(ScoreTypeEnum::Life, 1);
  for (const auto& [name, button] : kWantedInLevel) {
    // Returns even if the button couldn't be pressed, so a listed popup never gets the back key.
    if (PopupManager::Instance->FindOpen(name) == &popup) return void(Press(popup.Object(), button));
  }
  popup.OnEscapePressed();
}

}  // namespace

Routine StoryHand::HelpInLevel() {
  const auto isInLevel = [] { return Scenes::Active().Name() == SceneNames::kLevel; };
  // The level may not have loaded yet when this starts.
  co_await Until(isInLevel);
  Patience patience(kWantedInLevel);
  // Ends when the main scene is active. In any other scene that isn't a level, the loop only
  // waits.
  while (Scenes::Active().Name() != SceneNames::kMain) {
    GamePopup* const popup = isInLevel() && PopupManager::Instance ? PopupManager::Instance->CurrentPopup() : nullptr;
    if (popup && !popup->IsClosing()) AnswerInLevel(*popup);
    // Asks for the popup again, because the answer above may have closed it or opened another.
    if (isInLevel() && PopupManager::Instance) patience.LookAt(PopupManager::Instance->CurrentPopup());
    co_await Seconds(kGlance);
  }
}

Routine StoryHand::Help() {
  Patience patience(kWanted);
  // Has no end of its own, so it runs until its caller stops it.
  while (true) {
    co_await Seconds(kGlance);
    GamePopup* const popup = PopupManager::Instance->CurrentPopup();
    if (!popup) {
      AnswerScene();
    } else if (!popup->IsClosing()) {
      AnswerPopup(*popup);
    }
    patience.LookAt(PopupManager::Instance->CurrentPopup());
  }
}
