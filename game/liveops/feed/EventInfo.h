#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct Sprite;

enum class EventStatus {
  notRunning,
  notActive,
  active,
  activeAndCanCollect,
  completed,
  completedAndCanCollect,
  completedAndCollected,
  onCooldownPhase,
  canCollect,
  available
};

// What an event reports to the inbox, with `GameDelegates::Raise_OnEventDataUpdate`. All texts are text keys.
struct EventInfo {
  std::string eventName;
  EventStatus status = EventStatus::notRunning;
  std::shared_ptr<const Sprite> eventIconSprite;
  std::string eventInviteMessage;
  std::string eventCollectMessage;
  // Opens the event.
  Callback<> eventAction;
  std::vector<RewardDataType> rewardDataIfCanCollect;
};
