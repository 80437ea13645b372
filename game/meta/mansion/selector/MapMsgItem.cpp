/*
 * Shows a floating message at the finger, either a given text or the one that belongs to
 * MessageType, and remembers whether it is still running.
 */
#include "game/meta/mansion/selector/MapMsgItem.h"

#include "engine/draw/Camera.h"
#include "game/meta/mansion/selector/MapMsgTween.h"

REGISTER(MapMsgItem);

void MapMsgItem::Describe(Description<MapMsgItem>& type) {
  type.Field("MessageType", &MapMsgItem::MessageType)
      .Call("GetAndShowMessage", &MapMsgItem::GetAndShowMessage)
      .Call("ShowMsg", &MapMsgItem::ShowMsg);
}

void MapMsgItem::GetAndShowMessage() {
  // An item with defaultMsg stays silent here; its text has to come through ShowMsg.
  if (MessageType != MsgType::defaultMsg) ShowMsg(MessageType == MsgType::ChoiceMsg ? ChoiceMsg : MapAreaLockedMsg);
}

void MapMsgItem::ShowMsg(const std::string& msg) {
  if (!MapMsgTween::Instance || !pointer.GetMainCamera()) return;
  MapMsgTween::Instance->InitMessage(msg, pointer.GetMainCamera()->ScreenToWorld(pointer.GetClampedVectorForMap()));
  // Set before the call, so that a callback that runs at once isn't overwritten.
  _IsAnytweenRunning = true;
  MapMsgTween::Instance->ShowMessage({this, [this] { _IsAnytweenRunning = false; }});
}
