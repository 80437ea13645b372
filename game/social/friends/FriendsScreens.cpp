#include "game/social/friends/FriendsScreens.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/friends/chat/GameFriendChatPopUpController.h"
#include "game/social/friends/data/GameFriendsManager.h"

namespace {

constexpr float kPopSeconds = 0.2f;

// The Latin, Greek and Cyrillic letters of two bytes, by ranges of capitals.
int SmallLetterOf(int code) {
  struct Capitals {
    int first, last, stride, toSmall;
  };
  static constexpr Capitals kCapitals[] = {{0xC0, 0xD6, 1, 32},   {0xD8, 0xDE, 1, 32},   {0x100, 0x136, 2, 1},
                                           {0x139, 0x147, 2, 1},  {0x14A, 0x176, 2, 1},  {0x179, 0x17D, 2, 1},
                                           {0x391, 0x3AB, 1, 32}, {0x400, 0x40F, 1, 80}, {0x410, 0x42F, 1, 32}};
  for (const auto& [first, last, stride, toSmall] : kCapitals) {
    if (code >= first && code <= last && (code - first) % stride == 0) return code + toSmall;
  }
  return code;
}

std::string InSmallLetters(std::string_view written) {
  std::string text = Strings::Lower(written);
  for (size_t i = 0; i + 1 < text.size(); ++i) {
    if ((text[i] & 0xE0) != 0xC0) continue;
    const int code = SmallLetterOf((text[i] & 0x1F) << 6 | (text[i + 1] & 0x3F));
    text[i] = char(0xC0 | code >> 6);
    text[++i] = char(0x80 | (code & 0x3F));
  }
  return text;
}

}  // namespace

bool FriendsScreens::Contains(std::string_view text, std::string_view part) {
  return InSmallLetters(text).find(InSmallLetters(part)) != std::string::npos;
}

Routine FriendsScreens::WaitForFriends(Ref<GameObject> loader) {
  constexpr float kSecondsBeforeStart = 0.3f;
  if (!GameFriendsManager::Instance->isInitialized) {
    loader->SetActive(true);
    co_await RealSeconds(kSecondsBeforeStart);
    GameFriendsManager::Instance->InitializeGameFriendsManagerData(false);
    co_await Until([] { return GameFriendsManager::Instance->isInitialized; });
  }
}

void FriendsScreens::ShowAboutUser(const UserPtr& user) {
  if (!LBPopupManager::THIS) return LBPopupManager::Made().OpenAboutProfilePopup(user);
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::AboutUserPopup, false);
  LBPopupManager::THIS->SetDataAboutUserPopup(user);
}

bool FriendsScreens::ShowChat(const std::string& userId) {
  const FriendshipPtr friendship = GameFriendsManager::Instance->GetGameFriendshipDataWithUser(userId);
  if (!friendship) return false;
  if (auto* const chat = PopupManager::Instance->Show<GameFriendChatPopUpController>({.IsForReserve = true}))
    chat->OnOpenPopUp(friendship);
  return true;
}

void FriendsScreens::PopIn(GameObject& panel) {
  Tween::KillAll(panel);
  Audio::Play("ui/toast", {.minGap = Audio::kUsualGap});
  panel.SetActive(true);
  Tween::Scale(panel, 1, kPopSeconds).From(0.f).SetUnscaled();
}

void FriendsScreens::PopOut(GameObject& panel) {
  Tween::KillAll(panel);
  Tween::Scale(panel, 0, kPopSeconds).SetUnscaled().OnComplete([&panel] { panel.SetActive(false); });
}
