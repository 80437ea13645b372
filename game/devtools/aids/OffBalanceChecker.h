#pragma once

#include "engine/objects/Component.h"

class DataManager;
class KovrinMainManager;
class MyMockScoreManager;
class MyQuestManager;

// Writes to the log if the player's stars don't add up. Each level that is won gives one star. So a player in level 10
// must have 9 stars, including those already spent. Writes this only in the development build and once in a process,
// and corrects nothing.
class OffBalanceChecker final : public Component {
 public:
  static void Describe(Description<OffBalanceChecker>& type);

  void OnStart() override;

 private:
  Routine CheckWhenReady();

  static inline bool _isChecked = false;
  Ref<MyMockScoreManager> _mockScoreManager;
  Ref<DataManager> _dataManager;
  Ref<KovrinMainManager> _kovrManager;
  Ref<MyQuestManager> _questManager;
};
