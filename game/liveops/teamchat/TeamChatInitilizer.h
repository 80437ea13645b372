#pragma once

#include "game/liveops/framework/starters/MyEventsInitializer.h"

// The team chat's start check. The chat is no timed event, so it is never available and starts nothing.
class TeamChatInitilizer final : public MyEventsInitializer {
 public:
  // The first one made.
  static inline Ref<TeamChatInitilizer> instance;

  bool IsEventAvailable() const override { return false; }
  void StartThisEvent() override {}
  void InitEventUIButton() override {}
  void DataLoadResult(bool /*isLoaded*/) override {}

  void OnCreated() override;
};
