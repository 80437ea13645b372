#include "game/liveops/teamchat/TeamChatInitilizer.h"

REGISTER(TeamChatInitilizer);

void TeamChatInitilizer::OnCreated() {
  if (!instance) instance = this;
}
