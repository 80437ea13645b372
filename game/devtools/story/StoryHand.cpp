#include "game/devtools/story/StoryHand.h"

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "game/core/app/SceneNames.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/shell/popups/PopupManager.h"

namespace {

constexpr float kGlance = 0.5f;
constexpr int kCoinsForACountdown = 5000;

// By popup; of several buttons the first that can be pressed.
constexpr std::pair<std::string_view, std::string_view> kWanted[] = {{"RibbonRewardChestScreen", "done"},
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
  const size_t slash = path.find('/');
  const GameObject* const area = slash == path.npos ? &screen : screen.Find(path.substr(0, slash));
  if (!area || !area->IsActiveHere()) return false;
  for (Button* const button : area->GetBelow<Button>()) {
    if (button->Object().Name() != path.substr(slash + 1) || !Input::IsInteractable(button->Object())) continue;
    button->Click();
    return true;
  }
  return false;
}

bool IsListBusy(const TasksPopup& list) {
  const auto* const gifts = list.Object().GetFirstBelow<EpisodeGiftBoxDetail>();
  return !list.EnterAnimationFinished || (gifts && gifts->IsBlockerEnable());
}

void AnswerPopup(GamePopup& popup) {
  PopupManager& popups = *PopupManager::Instance;
  if (auto* const list = dynamic_cast<TasksPopup*>(&popup)) {
    if (IsListBusy(*list)) return;
    // The episode's card downloads without asking.
    if (!list->IsStoryShown() && list->Object().Find("fetch")->IsActiveHere()) return list->ShowTabMe("Episodes");
  }
  if (popups.FindOpen("NoStarPopup") == &popup) {
    popup.Close();
    if (auto* const list = popups.GetActivePopup<TasksPopup>()) list->Close();
    return;
  }
  if (popups.FindOpen("TimedTaskPopup") == &popup &&
      DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < kCoinsForACountdown) {
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, kCoinsForACountdown, true);
  }
  for (const auto& [name, button] : kWanted) {
    if (popups.FindOpen(name) == &popup && Press(popup.Object(), button)) return;
  }
  // Whatever else has come over the open list would hold it up for good.
  const bool isKnown =
      std::ranges::any_of(kWanted, [&](const auto& row) { return popups.FindOpen(row.first) == &popup; });
  if (!isKnown && popups.IsOpen<TasksPopup>()) popup.OnEscapePressed();
}

void AnswerScene() {
  const Ref<MakeOverChoiceScrollGenerator> choices = MakeOverChoiceScrollGenerator::Instance;
  if (choices && choices->IsOpen()) return choices->OnPressOkClick();
  if (const GameObject* const canvas = Scenes::Find("MainCanvas")) Press(*canvas, "skipTask");
}

void AnswerInLevel(GamePopup& popup) {
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Life) == 0) DataStoreManager::SetAmount(ScoreTypeEnum::Life, 1, true);
  for (const auto& [name, button] : kWantedInLevel) {
    if (PopupManager::Instance->FindOpen(name) == &popup) return void(Press(popup.Object(), button));
  }
  popup.OnEscapePressed();
}

}  // namespace

Routine StoryHand::HelpInLevel() {
  const auto isInLevel = [] { return Scenes::Active().Name() == SceneNames::kLevel; };
  co_await Until(isInLevel);
  while (Scenes::Active().Name() != SceneNames::kMain) {
    GamePopup* const popup = isInLevel() && PopupManager::Instance ? PopupManager::Instance->CurrentPopup() : nullptr;
    if (popup && !popup->IsClosing()) AnswerInLevel(*popup);
    co_await Seconds(kGlance);
  }
}

Routine StoryHand::Help() {
  while (true) {
    co_await Seconds(kGlance);
    GamePopup* const popup = PopupManager::Instance->CurrentPopup();
    if (!popup) {
      AnswerScene();
    } else if (!popup->IsClosing()) {
      AnswerPopup(*popup);
    }
  }
}
