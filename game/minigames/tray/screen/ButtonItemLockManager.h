#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Text;

// The look of a booster's button: locked or open, with its stock or a plus.
class ButtonItemLockManager final : public Component {
 public:
  static void Describe(Description<ButtonItemLockManager>& type);

  void ShowButtonItem_Lock(bool isLock);
  void SetUnlockLevel(int level);
  // The plus alone.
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
