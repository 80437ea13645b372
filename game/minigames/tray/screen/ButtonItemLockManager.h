#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Text;

// Shows on a booster's button whether the booster is locked, and how many pieces the player has. If there are none, it
// shows a plus.
class ButtonItemLockManager final : public Component {
 public:
  static void Describe(Description<ButtonItemLockManager>& type);

  void ShowButtonItem_Lock(bool isLock);
  void SetUnlockLevel(int level);
  // Shows nothing but the plus.
  void ShowAddIcon();
  void ShowCount(int stock);

 private:
  std::vector<Ref<GameObject>> listObj_Opens;
  std::vector<Ref<GameObject>> listObj_Locks;
  Ref<GameObject> countObj;
  Ref<Text> txtCount;
  Ref<GameObject> addObj;
  Ref<Text> levelText;
};
