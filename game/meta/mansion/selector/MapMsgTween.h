#pragma once

#include <string_view>
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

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
  // Both speeds are in seconds.
  float MsgMoveSpeed = 3;
  float FadeSpeed = 3;
};
