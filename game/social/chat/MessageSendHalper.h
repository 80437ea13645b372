#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// The notices that team actions leave in the chat. Each lands in the document of `msgUser`, whoever writes it.
// The callbacks always hear whether it stands there.
namespace MessageSendHalper {

void SendCreateTeamMessage(const UserPtr& msgUser, const std::string& teamId);
void SendJoinedMessage(const UserPtr& msgUser, const std::string& teamId, Callback<bool> SendCallBack = {});
void SendLeftTeamMessage(const UserPtr& msgUser, const std::string& teamId);
void SendJoinRequest(const UserPtr& msgUser, const TeamPtr& team, Callback<bool> SendCallBack = {});
void SendModifyTeamMessage(const UserPtr& msgUser, const std::string& teamId);
void SendPromoteMessage(const UserPtr& msgUser, const std::string& teamId);
void SendDemoteMessage(const UserPtr& msgUser, const std::string& teamId);

}  // namespace MessageSendHalper
