#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/mansion/selector/RayProvider.h"

class Group;
class Text;

// The message that floats up from a finger on the map.
class MapMsgTween final : public Component {
 public:
  static inline Ref<MapMsgTween> Instance;

  static void Describe(Description<MapMsgTween>& type);

  // `Pos` is in the world.
  void InitMessage(std::string_view Msg, Vec2 Pos);
  void ShowMessage(Callback<> completeCall);

  void OnCreated() override;

 private:
  Ref<Group> canvasGroup;
  Ref<GameObject> TargetOBJ;
  Ref<Text> text;
  // Both in seconds.
  float MsgMoveSpeed = 3;
  float FadeSpeed = 3;
};

enum class MsgType { ChoiceMsg, MapAreaLockedMsg, defaultMsg };
ENUM_NAMES(MsgType, ChoiceMsg, MapAreaLockedMsg, defaultMsg);

// Something on the map that answers with a floating message.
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
