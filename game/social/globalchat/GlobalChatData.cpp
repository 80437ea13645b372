#include "game/social/globalchat/GlobalChatData.h"

#include "engine/json/Json.h"
#include "game/ports/ServerClockPort.h"

void GlobalChatData::Describe(Description<GlobalChatData>& type) {
  type.Field("chatUserID", &GlobalChatData::chatUserID)
      .Field("chatTime", &GlobalChatData::chatTime)
      .Field("chatMessageType", &GlobalChatData::chatMessageType)
      .Field("chatMessage", &GlobalChatData::chatMessage);
}

GlobalChatData::GlobalChatData() : chatTime(ServerClockPort::Get().CloudTime().Unix()) {}

GlobalChatData::GlobalChatData(std::string userID, MessageType gameFriendChatMessageType, std::string data)
    : chatUserID(std::move(userID)),
      chatTime(ServerClockPort::Get().CloudTime().Unix()),
      chatMessageType(int(gameFriendChatMessageType)),
      chatMessage(std::move(data)) {}

std::optional<GlobalChatData> GlobalChatData::Read(std::string_view documentId, std::string_view name,
                                                   const FieldValue& value) {
  std::optional<GlobalChatData> entry = Json::Read<GlobalChatData>(value.Text());
  return entry && entry->chatUserID == documentId && entry->FieldName() == name ? entry : std::nullopt;
}

Fields GlobalChatData::ToField() const { return {{FieldName(), Json::Write(*this)}}; }

void HeartHelpsLocalDB::Describe(Description<HeartHelpsLocalDB>& type) {
  type.Field("savedHeartHelps", &HeartHelpsLocalDB::savedHeartHelps)
      .Field("usedHeartHelps", &HeartHelpsLocalDB::usedHeartHelps);
}
