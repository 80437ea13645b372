#pragma once

#include "game/core/services/InjectedBaseManager.h"

// Switches the black bars beside the safe area.
class SafeAreaManager final : public InjectedBaseManager<SafeAreaManager> {
 public:
  static void Describe(Description<SafeAreaManager>& type);

  // Without bars these change nothing.
  void EnableBlackBars() { ShowBlackBars(true); }
  void DisableBlackBars() { ShowBlackBars(false); }

  Routine InitializeManager() override;

  bool HasNotch = false;
  bool HasBlackBar = false;

 private:
  void ShowBlackBars(bool shown);

  Ref<GameObject> _blackBars;
};
