#include "game/social/chat/ChatHandler.h"

#include "engine/objects/Description.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/chat/OwedTeamGifts.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/teams/CreateTeamPanel.h"

REGISTER(ChatHandler);

namespace {

constexpr std::pair<PassGift::RewardType, std::string_view> kGiftNames[] = {
    {PassGift::RewardType::Coin, "Coin"},
    {PassGift::RewardType::Diamond, "Diamond"},
    {PassGift::RewardType::InfiniteHeartTime, "InfiniteHeartTime"}};

GiverMap ReadGivers(std::string_view text) {
  GiverMap givers;
  const std::vector<std::string> pieces = Strings::Split(text, ',');
  if (pieces.size() < 2) return givers;
  for (std::string piece : pieces) {
    std::ranges::replace_if(piece, [](char sign) { return sign == '{' || sign == '}'; }, ':');
    std::vector<std::string> parts = Strings::Split(piece, ':');
    std::erase(parts, "");
    if (parts.size() != 2) continue;
    if (const auto ticks = KovrinExtensionsMethods::TryParseLong(parts[1])) givers[parts[0]] = *ticks;
  }
  return givers;
}

}  // namespace

void ChatHandler::OnCreated() {
  if (!Instance) Instance = this;
}

void ChatHandler::OnStart() {
  GiveWhatIsOwed();
  FirebaseInit::AddFirebaseInitAction(this, [] {
    TeamChatActions::PayWhatWasCutOff();
    CreateTeamPanel::PayWhatWasCutOff();
  });
}

Promise<CloudResult> ChatHandler::SendMessage(MessageTypesClass message) {
  message.Message = std::string(Strings::Trim(message.Message));
  return Team_Chat_Operations::PostMessage(message);
}

void ChatHandler::ModifiedMessage(const std::string& teamId, const MessageTypesClass& message) {
  Team_Chat_Operations::ModifiedMessage(teamId, message);
}

void ChatHandler::DeleteMessage(const std::string& teamId, const MessageTypesClass& message) {
  Team_Chat_Operations::DeleteMessage(teamId, message);
}

void ChatHandler::DeleteChat(const std::string& teamId) {
  if (!teamId.empty()) Team_Chat_Operations::DeleteChat(teamId);
}

void ChatHandler::GetChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback) {
  Team_Chat_Operations::FetchChatHistory(teamId, std::move(callback));
}

void ChatHandler::SendCookPassMessage(RewardType rewardType, int Amount) {
  OwedTeamGifts::Add(SetCookPassClaimUsersMsg(rewardType, Amount, {}));
  GiveWhatIsOwed();
  if (!CurrentUser::IsCurrentUserLoaded()) return;
  // His name is golden at once. Should this write fail, the next one of his record makes up for it.
  CurrentUser::User()->IsPurchasedCookPass = true;
  WriteAnswers::LogIfFailed(
      UserManager::UpdateUserFields(CurrentUser::User()->ID, {{LBUserDetail::IsPurchasedCookPass_Path, true}}),
      "a golden name");
}

void ChatHandler::GiveWhatIsOwed() {
  if (!giving) giving = Run(OwedTeamGifts::GiveAll());
}

MessageType ChatHandler::GetMessageTypeFromString(std::string_view name) {
  for (const EnumEntry& kind : EnumEntriesOf(MessageType())) {
    if (kind.name == name) return MessageType(kind.value);
  }
  return MessageType::ChatType;
}

std::string ChatHandler::SetHeartCountIntoStringFormat(int count, int totalCount, const GiverMap& userIdwithTime) {
  std::string text = Concat(count, "/", totalCount, "/");
  for (const auto& [key, ticks] : userIdwithTime) text += Concat("{", key, ":", ticks, "},");
  return text;
}

LifeRequest ChatHandler::GetHeartCountFromStringFormat(std::string_view msg) {
  const std::vector<std::string> pieces = Strings::Split(msg, '/');
  LifeRequest request;
  if (pieces.size() >= 3) request.givers = ReadGivers(pieces[2]);
  const std::optional<int> total = KovrinExtensionsMethods::TryParseInt(pieces.size() >= 2 ? pieces[1] : "");
  if (!total) return request;
  request.total = *total;
  request.count = int(request.givers.size());
  return request;
}

std::string ChatHandler::SetCookPassClaimUsersMsg(RewardType rewardType, int Amount,
                                                  const std::vector<std::string>& mebersUserIds) {
  std::string text;
  for (const auto& [kind, name] : kGiftNames) {
    if (kind == rewardType) text = name;
  }
  text += Concat("/", Amount, "/");
  OrderedSet<std::string> taken;
  for (const std::string& id : mebersUserIds) {
    if (PlayerTexts::IsBlank(id) || !taken.insert(id)) continue;
    text += &id == &mebersUserIds.back() ? id : id + ",";
  }
  return text;
}

PassGift ChatHandler::GetCookPassClaimMsg(std::string_view msg) {
  const std::vector<std::string> pieces = Strings::Split(msg, '/');
  PassGift gift;
  if (pieces.size() < 3) return gift;
  for (const auto& [kind, name] : kGiftNames) {
    if (name == pieces[0]) gift.rewardType = kind;
  }
  const std::optional<int> amount = KovrinExtensionsMethods::TryParseInt(pieces[1]);
  if (!amount) {
    DebugClass::DebugErrorMessage("A pass gift has no amount: ", msg);
    return gift;
  }
  gift.amount = *amount;
  gift.claimers = Strings::Split(pieces[2], ',');
  std::erase_if(gift.claimers, PlayerTexts::IsBlank);
  return gift;
}
