#include "game/social/lives/LivesData.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/time/LocalDate.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/ChatTexts.h"
#include "game/level/lives/LifeManager.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/lives/AcceptedLives.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/lives/LifeSendGetManager.h"

REGISTER(LivesData);

namespace {

// Returns the text key for the life's source, such as "mailbox.friend". Lives from friends and from the global chat may
// be stored with those of the team. Then the end of their text tells the source.
const char* SourceTerm(const LifeKey& life) {
  constexpr const char* kSourceTerms[] = {"mailbox.team", "mailbox.friend", "mailbox.world"};
  const auto& waiting = LifeReqSendGetFunctionality::LivesData();
  const auto stored = waiting.find(life.time);
  if (life.source == HeartHelpSourceChat::TEAM_CHAT && stored != waiting.end()) {
    if (stored->second.ends_with(kFromFriend)) return "mailbox.friend";
    if (stored->second.ends_with(kFromWorld)) return "mailbox.world";
  }
  return kSourceTerms[int(life.source)];
}

}  // namespace

void LivesData::Describe(Description<LivesData>& type) {
  type.Field("userNameText", &LivesData::userNameText)
      .Field("DateTimeText", &LivesData::DateTimeText)
      .Field("AcceptBtn", &LivesData::AcceptBtn)
      .Field("face", &LivesData::face)
      .Field("sourceText", &LivesData::sourceText)
      .Call("AccecptClick", &LivesData::AccecptClick);
}

const char* LivesData::WhyNoLifeNow(int lives) {
  if (!InternetChecker::IsConnectedtoInternet()) return "Please Check Your Internet Connection!";
  if (DataStoreManager::GetAmount(UnlimitedTypeEnum::Life) > 0) return "You Have Unlimited Life";
  // Accepts lives only up to this number, even if a pass lets the player have more.
  constexpr int kEnough = 5;
  const int own = LifeManager::Instance->GetLife();
  if (own >= kEnough) return "mailbox.enough";
  return own > 0 && lives > LifeManager::Instance->GetMaxGainAmount() ? "mailbox.room" : nullptr;
}

void LivesData::SetMailNew(int64_t msgTime, const std::string& UserId, const std::string& UserName,
                           HeartHelpSourceChat heartHelpSourceChat) {
  life = {heartHelpSourceChat, UserId, msgTime};
  // The time comes from another device, so it is limited to what DateTime can hold.
  const int64_t lastSecond = DateTime::Max().AddDays(-1).Unix();
  const DateTime date = DateTime::FromUnix(std::clamp<int64_t>(msgTime, 0, lastSecond));
  DateTimeText->SetPlain(Concat(" ", LocalDate::Day(date.ToLocal())));

  userNameText->SetPlain(UserName);
  UpdateMail();
}

void LivesData::AccecptClick() {
  if (accepted) return;
  if (const char* const refusal = WhyNoLifeNow()) return ToastMessageController::Show(refusal);
  accepted = true;
  Audio::Play("reward/heart");
  ToastMessageController::Show("Congratulations, You have got 1 more life");
  // Uploads the player's public record only if it has changed. Its field "Request" grows whenever a team member gives
  // the player a life, and an upload could set it back.
  if (life.source == HeartHelpSourceChat::TEAM_CHAT) UserManager::UpdatedUserIfRequire();
  AcceptedLives::Add(life);
  DataStoreManager::SetAmount(ScoreTypeEnum::Life, 1);
  if (LifeSendGetManager::THIS) LifeSendGetManager::THIS->RemoveLifeRequest(life);
  DestroyMsg();
}

void LivesData::UpdateMail() {
  const UserPtr sender = APIHandler::IsLoadedUsersAndTeams() ? AllUsers::GetUserDetail(life.sender) : nullptr;
  if (sender) userNameText->SetPlain(sender->DisplayName);
  face->SetData(sender ? sender : std::make_shared<LBUserDetail>());
  sourceText->SetTerm(SourceTerm(life));
}

void LivesData::DestroyMsg() {
  constexpr float kFadeSeconds = 0.4f;
  constexpr float kPause = 0.1f;
  Tween::Sequence(this)
      .Append(Tween::Fade(Object().GetOrAdd<Group>(), 0, kFadeSeconds))
      .Interval(kPause)
      .OnComplete([this] {
        Object().Destroy();
        if (LifeSendGetManager::THIS) LifeSendGetManager::THIS->ShowEmptyState();
      });
}
