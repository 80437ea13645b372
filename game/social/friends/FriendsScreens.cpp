/*
 * Gives the friends screens their shared steps: choosing toast texts, waiting for the friends'
 * data, opening the profile and the private chat, and animating panels. ShowChat looks up the
 * friendship first and hands it to the popup through OnOpenPopUp.
 */
#include "game/social/friends/FriendsScreens.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/friends/chat/GameFriendChatPopUpController.h"
#include "game/social/friends/data/GameFriendsManager.h"

namespace {

constexpr float kPopSeconds = 0.2f;

}  // namespace

std::string FriendsScreens::ToastFor(const DeedAnswer& answer, const std::string& done) {
  if (answer.IsDone()) return done;
  // Only the reason "crowded" has a text of its own. Other failures share kFailed.
  return answer.Why() == "crowded" ? "friends.crowded" : kFailed;
}

Routine FriendsScreens::WaitForFriends(Ref<GameObject> loader) {
  constexpr float kSecondsBeforeStart = 0.3f;
  // If the data is already there, the routine ends at once and `loader` stays as it was.
  if (!GameFriendsManager::Instance->isInitialized) {
    loader->SetActive(true);
    co_await UnscaledSeconds(kSecondsBeforeStart);
    co_await APIHandler::THIS->LoadUntilThere();
    GameFriendsManager::Instance->InitializeGameFriendsManagerData(false);
    // The data may not be ready when the call above returns, so the flag is polled.
    co_await Until([] { return GameFriendsManager::Instance->isInitialized; });
  }
}

void FriendsScreens::ShowAboutUser(const UserPtr& user) {
  if (!LBPopupManager::THIS) return LBPopupManager::GetOrCreate().OpenAboutProfilePopup(user);
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::AboutUserPopup, false);
  LBPopupManager::THIS->SetDataAboutUserPopup(user);
}

bool FriendsScreens::ShowChat(const std::string& userId) {
  const FriendshipPtr friendship = GameFriendsManager::Instance->GetGameFriendshipDataWithUser(userId);
  if (!friendship) return false;
  // The result stays true even if Show returns null: it tells that the two are friends, not that
  // the popup opened.
  if (auto* const chat = PopupManager::Instance->Show<GameFriendChatPopUpController>({.IsForReserve = true}))
    chat->OnOpenPopUp(friendship);
  return true;
}

void FriendsScreens::PopIn(GameObject& panel) {
  // A PopOut that is still running would otherwise switch the panel off again when it completes.
  Tween::KillAll(panel);
  Audio::Play("ui/toast", {.minGap = Audio::kUsualGap});
  panel.SetActive(true);
  Tween::Scale(panel, 1, kPopSeconds).From(0.f).SetUnscaled();
}

void FriendsScreens::PopOut(GameObject& panel) {
  Tween::KillAll(panel);
  Tween::Scale(panel, 0, kPopSeconds).SetUnscaled().OnComplete([&panel] { panel.SetActive(false); });
}
