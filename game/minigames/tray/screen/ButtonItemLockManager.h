#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/widgets/UnlockRow.h"

class Text;

// The look of a booster's button: locked or open, with its stock or a plus.
class ButtonItemLockManager final : public Component, public I_Unlockable {
 public:
  static void Describe(Description<ButtonItemLockManager>& type);

  void ShowButtonItem_Lock(bool isLock);
  // 0 when it is there.
  void Await(int level);
  int AwaitedLevel() const override { return awaitedLevel; }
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
  int awaitedLevel = 0;
};
