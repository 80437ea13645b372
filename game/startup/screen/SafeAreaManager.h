#pragma once

#include "game/core/services/InjectedBaseManager.h"

// Shows and hides the black bars beside the safe area.
class SafeAreaManager final : public InjectedBaseManager<SafeAreaManager> {
 public:
  static void Describe(Description<SafeAreaManager>& type);

  // These two do nothing if there are no bars.
  void EnableBlackBars() { ShowBlackBars(true); }
  void DisableBlackBars() { ShowBlackBars(false); }

  Routine InitializeManager() override;

  bool HasNotch = false;
  bool HasBlackBar = false;

 private:
  void ShowBlackBars(bool shown);

  Ref<GameObject> _blackBars;
};
