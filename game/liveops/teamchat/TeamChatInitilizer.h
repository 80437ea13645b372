#pragma once

#include "game/liveops/framework/starters/MyEventsInitializer.h"

// The start check beside the button of the team chat. The chat is no timed event, so this check never reports an event
// and starts nothing.
class TeamChatInitilizer final : public MyEventsInitializer {
 public:
  // The first instance that was created.
  static inline Ref<TeamChatInitilizer> instance;

  bool IsEventAvailable() const override { return false; }
  void StartThisEvent() override {}
  void InitEventUIButton() override {}
  void DataLoadResult(bool /*isLoaded*/) override {}

  void OnCreated() override;
};
