#pragma once

#include "game/social/chat/rows/MainMessage.h"
#include "game/social/globalchat/GlobalChatData.h"

struct GlobalChatInfiniteScrollData final : InfiniteScrollData {
  explicit GlobalChatInfiniteScrollData(GlobalChatData entry = {}) : globalChatData(std::move(entry)) {}

  GlobalChatData globalChatData;
  float height = 0;
};

// A row of the global chat. Its message cannot be deleted. Giving a life here costs no life, and earns no coins.
class GlobalChatMessage final : public MainMessage {
 public:
  static void Describe(Description<GlobalChatMessage>& type) { type.Base<MainMessage>(); }

  void UpdateData(const ScrollDataPtr& data) override;
  void HelpBtnClick() override;
  Routine SendHelpAndRequestMessage() override;
  void DestroyMsg() override;
  bool CanDeleteMessage() override { return false; }
  bool CheckForDeleteUserIfLeft() override { return false; }

 private:
  const GlobalChatData* Entry() const;
};
