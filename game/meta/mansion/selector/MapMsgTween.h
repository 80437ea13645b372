#pragma once

#include <string_view>
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Group;
class Text;

// Shows a message that floats up from the player's finger.
class MapMsgTween final : public Component {
 public:
  static inline Ref<MapMsgTween> Instance;

  static void Describe(Description<MapMsgTween>& type);

  // Prepares the message, which stays invisible until ShowMessage is called. `Pos` is a world position.
  void InitMessage(std::string_view Msg, Vec2 Pos);
  void ShowMessage(Callback<> completeCall);

  void OnCreated() override;

 private:
  Ref<Group> canvasGroup;
  Ref<GameObject> TargetOBJ;
  Ref<Text> text;
  // In spite of their names, these two are durations in seconds.
  float MsgMoveSpeed = 3;
  float FadeSpeed = 3;
};
