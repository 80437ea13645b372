#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/deeds/ChatTexts.h"
#include "game/social/chat/MessageTypesClass.h"

// Sends messages to the team chat. Also converts requests for lives and gifts to the texts that the chat stores, and
// back. Exists once, as long as the process.
class ChatHandler final : public Component {
 public:
  using RewardType = PassGift::RewardType;

  static inline Ref<ChatHandler> Instance;
  // The player has given a life to a team mate.
  static inline Event<> onTeamMateHelped;

  static void Describe(Description<ChatHandler>&) {}

  // Sends the message, without the blanks at both ends of its text.
  [[nodiscard]] Promise<CloudResult> SendMessage(MessageTypesClass message);
  void GetChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback);
  // Call this after the purchase of a pass. Sends a gift to the player's team, and shows the player's name in gold from
  // now on. If the player has no team, the gift is sent when they join one.
  void SendCookPassMessage(RewardType rewardType, int Amount);

  static MessageType GetMessageTypeFromString(std::string_view name) { return MessageTypeOf(name); }
  static std::string SetHeartCountIntoStringFormat(int count, int totalCount, const GiverMap& userIdwithTime = {}) {
    return LifeRequest{count, totalCount, userIdwithTime}.ToText();
  }
  static LifeRequest GetHeartCountFromStringFormat(std::string_view msg) { return LifeRequest::Read(msg); }
  static std::string SetCookPassClaimUsersMsg(RewardType rewardType, int Amount,
                                              const std::vector<std::string>& mebersUserIds) {
    return PassGift{rewardType, Amount, mebersUserIds}.ToText();
  }
  static PassGift GetCookPassClaimMsg(std::string_view msg) { return PassGift::Read(msg); }

  void OnCreated() override;
  void OnStart() override;

 private:
  void GiveWhatIsOwed();

  Running giving;
};
