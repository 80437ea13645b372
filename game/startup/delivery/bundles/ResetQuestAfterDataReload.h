#pragma once

#include "engine/objects/Component.h"

// Has the quests, tasks and tutorials read the saved data again after a cloud copy has replaced it.
class ResetQuestAfterDataReload final : public Component {
 public:
  static inline Ref<ResetQuestAfterDataReload> Instance;

  void OnCreated() override;

  // Quests, tasks and tutorials read the data half a second later, and save nothing until then.
  void ResetDataRelatedToTask();
};
