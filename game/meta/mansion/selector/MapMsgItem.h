/*
 * Pairs a message type, ChoiceMsg unless set otherwise, with two fixed texts. Each item has a
 * RayProvider of its own, so the last finger position is remembered per item and not shared.
 */
#pragma once

#include <string>
#include "engine/objects/Component.h"
#include "game/meta/mansion/selector/RayProvider.h"

NAMED_ENUM(MsgType, ChoiceMsg, MapAreaLockedMsg, defaultMsg);

// Shows a floating message at the player's finger.
class MapMsgItem final : public Component {
 public:
  static constexpr char ChoiceMsg[] = "No Options Available to Change..!";
  static constexpr char MapAreaLockedMsg[] = "Complete task to unlock new area..!";

  static void Describe(Description<MapMsgItem>& type);

  void GetAndShowMessage();
  void ShowMsg(const std::string& msg);
  bool IsAnyTweenRunning() const { return _IsAnytweenRunning; }

  MsgType MessageType = MsgType::ChoiceMsg;

 private:
  RayProvider pointer;
  bool _IsAnytweenRunning = false;
};
