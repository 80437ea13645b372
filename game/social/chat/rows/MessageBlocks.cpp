/*
 * Fills the blocks of a chat row with names, texts, colours and button states. Notices go through
 * ShowNotice, which shortens the name until the line fits. Speech balloons get their sender from
 * ShowSender and their content from MainMessage. The blocks are reused, so each Show sets both
 * states of whatever it switches, and nothing remains from the message before.
 */
#include "game/social/chat/rows/MessageBlocks.h"

#include "engine/draw/text/Markup.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Fit.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/chat/rows/MsgBlockAnim.h"

REGISTER(StartNewTeamBlock);
REGISTER(JoinedTeamBlock);
REGISTER(RequestToJoinedTeamBlock);
REGISTER(CookPassTypeBlock);
REGISTER(ChatTypeBlock);
REGISTER(EmojiTypeBlock);
REGISTER(RequestingHeartTypeBlock);

namespace {

// Shows the name in one of the two labels: in the golden one if the player has bought a pass.
void ShowSenderName(Text& usual, Text& golden, const LBUserDetail& sender, const std::string& name) {
  (sender.IsPurchasedCookPass ? golden : usual).SetPlain(name);
  // Both labels are switched each time, because the row may have shown a sender of the other sort
  // before.
  golden.Object().SetActive(sender.IsPurchasedCookPass);
  usual.Object().SetActive(!sender.IsPurchasedCookPass);
}

// Asks whether the line fits at the smallest share of its preferred length that its style allows.
// With a preferred length of 400 and a share of 0.7 it needs 280, so a Fit that limits this to 250
// means no room. Without a Fit there is no limit.
bool HasRoom(const Text& line) {
  const float length = line.PreferredSize().x * line.Style().leastShare;
  const Fit* const fit = line.Object().Get<Fit>();
  return !fit || fit->Limited(0, length) >= length;
}

}  // namespace

void msgType::Describe(Description<msgType>& type) { type.Field("textbox", &msgType::textbox); }

// Tries the name with 24 units, then with one less each time, down to 6. If even that is too long,
// the last try stays. The name is measured inside the whole translated sentence, because its
// neighbours take a different width in each language.
void msgType::ShowNotice(const LBUserDetail& about, Color color, std::string_view term) {
  constexpr int kShortestName = 6;
  const std::string colour = Concat("<color=", color.ToText(), ">");
  int units = ChatWording::kLongestName;
  do {
    // The name closes the notice's colour and opens it again after itself, so it keeps the label's
    // own colour. Literal keeps tags in a player's name from acting as markup.
    const std::string name = Concat("</color>", Markup::Literal(ChatWording::Name(about, units)), colour);
    textbox->SetText(Concat(colour, Terms::Get(term, {name}), "</color>"));
  } while (!HasRoom(*textbox) && --units >= kShortestName);
}

void StartNewTeamBlock::Describe(Description<StartNewTeamBlock>& type) {
  type.Base<msgType>()
      .Field("StartNewColor", &StartNewTeamBlock::StartNewColor)
      .Field("ModifyColor", &StartNewTeamBlock::ModifyColor);
}

void StartNewTeamBlock::Show(const LBUserDetail& about, MessageType kind) {
  switch (kind) {
    case MessageType::ModifyTeamType: return ShowNotice(about, ModifyColor, "has modified the Team");
    case MessageType::PromoteType: return ShowNotice(about, StartNewColor, "has been promoted by the Leader");
    case MessageType::DemoteType: return ShowNotice(about, ModifyColor, "has been demoted by the Leader");
    // Founding a team has no case of its own, so StartNewTeamType ends here.
    default: return ShowNotice(about, StartNewColor, "has started a new Team");
  }
}

void JoinedTeamBlock::Describe(Description<JoinedTeamBlock>& type) {
  type.Base<msgType>()
      .Field("JoinColor", &JoinedTeamBlock::JoinColor)
      .Field("LeftColor", &JoinedTeamBlock::LeftColor)
      .Field("JoinBackSprite", &JoinedTeamBlock::JoinBackSprite)
      .Field("LeftBackSprite", &JoinedTeamBlock::LeftBackSprite)
      .Field("BackImg", &JoinedTeamBlock::BackImg);
}

// `isRemoved` matters only if `hasJoined` is false. The background image is optional.
void JoinedTeamBlock::Show(const LBUserDetail& about, bool hasJoined, bool isRemoved) {
  const char* const leaves = isRemoved ? "chat.removed" : "left the Team";
  ShowNotice(about, hasJoined ? JoinColor : LeftColor, hasJoined ? "has joined the Team" : leaves);
  if (BackImg) BackImg->SetSprite(hasJoined ? JoinBackSprite : LeftBackSprite);
}

void RequestToJoinedTeamBlock::Describe(Description<RequestToJoinedTeamBlock>& type) {
  type.Base<msgType>()
      .Field("YesBtn", &RequestToJoinedTeamBlock::YesBtn)
      .Field("NoBtn", &RequestToJoinedTeamBlock::NoBtn)
      .Field("pictureController", &RequestToJoinedTeamBlock::pictureController);
}

void RequestToJoinedTeamBlock::Show(const UserPtr& asker) {
  textbox->SetPlain(Terms::Get("wants to joined the Team", {ChatWording::Name(*asker)}));
  pictureController->SetData(asker);
  // MainMessage disables this button when a request is accepted. Without this line, the next
  // request drawn in the same row could not be accepted.
  YesBtn->SetInteractable(true);
}

void CookPassTypeBlock::Describe(Description<CookPassTypeBlock>& type) {
  type.Base<msgType>()
      .Field("GoldenNameTextbox", &CookPassTypeBlock::GoldenNameTextbox)
      .Field("RewardAmountText", &CookPassTypeBlock::RewardAmountText)
      .Field("ClaimBtn", &CookPassTypeBlock::ClaimBtn)
      .Field("ClaimText", &CookPassTypeBlock::ClaimText)
      .Field("claimedCover", &CookPassTypeBlock::claimedCover);
}

void CookPassTypeBlock::Show(const LBUserDetail& buyer, const PassGift& gift) {
  ShowSenderName(*textbox, *GoldenNameTextbox, buyer, ChatWording::Name(buyer));
  RewardAmount = gift.Coins();
  RewardAmountText->SetPlain(KovrinExtensionsMethods::ToFormat(RewardAmount));
  // The claim is judged for the signed-in player, not for the buyer.
  ShowClaimed(gift.IsClaimedBy(CurrentUser::User()->ID));
}

// MainMessage also calls this before a claim is stored. `isClaimed` is what its click handler
// checks, so it must change together with the button and the cover.
void CookPassTypeBlock::ShowClaimed(bool claimed) {
  isClaimed = claimed;
  ClaimBtn->SetInteractable(!claimed);
  claimedCover->SetActive(claimed);
  ClaimText->SetTerm(claimed ? "Claimed" : "Claim");
  ClaimText->SetStyle(claimed ? "button/grey" : "button/honey");
}

void ChatTypeBlock::Describe(Description<ChatTypeBlock>& type) {
  type.Base<msgType>()
      .Field("pictureController", &ChatTypeBlock::pictureController)
      .Field("playernameTextbox", &ChatTypeBlock::playernameTextbox)
      .Field("GoldenNameTextbox", &ChatTypeBlock::GoldenNameTextbox)
      .Field("timeTextbox", &ChatTypeBlock::timeTextbox)
      .Field("msgBlock", &ChatTypeBlock::msgBlock);
}

// The player's own messages say "You" instead of the name, but still use the golden label if they
// have bought a pass.
void ChatTypeBlock::ShowSender(const UserPtr& sender, bool isOwn) {
  pictureController->SetData(sender);
  ShowSenderName(*playernameTextbox, *GoldenNameTextbox, *sender,
                 isOwn ? Terms::Get("You") : ChatWording::Name(*sender));
  msgBlock->SetMsgBox(sender->IsVIP);
}

void EmojiTypeBlock::Describe(Description<EmojiTypeBlock>& type) {
  type.Base<ChatTypeBlock>().Field("emojiImg", &EmojiTypeBlock::emojiImg);
}

void RequestingHeartTypeBlock::Describe(Description<RequestingHeartTypeBlock>& type) {
  type.Base<ChatTypeBlock>()
      .Field("FillHeart", &RequestingHeartTypeBlock::FillHeart)
      .Field("Btn", &RequestingHeartTypeBlock::Btn)
      .Field("label", &RequestingHeartTypeBlock::label);
}

void RequestingHeartTypeBlock::ShowCount(int count, int total) {
  HeartCount = count;
  textbox->SetPlain(Concat(count, "/", total));
  // A count of 2 of 5 fills 0.4 of the heart. A total of 0 shows a full heart and avoids dividing
  // by zero.
  FillHeart->SetFill(total > 0 ? float(count) / float(total) : 1);
}

void RequestingHeartTypeBlock::ShowHelpButton(const LifeRequest& request) {
  const bool hasHelped = request.HasHelpedToday(CurrentUser::User()->ID, ServerClockPort::Get().CloudTime());
  // Set this before the label, because SetButtonLabel takes the style from the button's state. If
  // a request is full and the player has also helped today, "Full" wins over "Sent".
  Btn->SetInteractable(!request.IsFull() && !hasHelped);
  SetButtonLabel(request.IsFull() ? "Full" : hasHelped ? "Sent" : "chat.help");
}

void RequestingHeartTypeBlock::SetButtonLabel(std::string_view term) {
  label->SetTerm(term);
  label->SetStyle(Btn->IsInteractable() ? "button/green" : "button/grey");
}
