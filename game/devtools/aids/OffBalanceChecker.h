#pragma once

#include "engine/objects/Component.h"

class DataManager;
class KovrinMainManager;
class MyMockScoreManager;
class MyQuestManager;

// Every won level gives one star, so the stars held and spent are one less than the level. Looks once in a process,
// tells only a developer, and corrects nothing.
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
