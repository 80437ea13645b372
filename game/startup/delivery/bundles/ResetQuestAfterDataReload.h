#pragma once

#include "engine/objects/Component.h"

// Makes quests, tasks and tutorials read their data again after the cloud save has replaced it.
class ResetQuestAfterDataReload final : public Component {
 public:
  static inline Ref<ResetQuestAfterDataReload> Instance;

  void OnCreated() override;

  // The data is read after half a second. Until then quests, tasks and tutorials save nothing.
  void ResetDataRelatedToTask();
};
