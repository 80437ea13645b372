#pragma once

#include "engine/objects/GameObject.h"
#include "game/board/blocks/ropes/RopeConnectors.h"
#include "game/board/blocks/ropes/WallTable.h"
#include "game/core/pool/GarbageBoy.h"

// What both rope managers need to show and remove the objects of their ropes.
namespace RopeObjects {

inline void RefreshPosts(RopeConnectorsHandler& posts, const WallModel& rope) {
  posts.UpdateConnectorsAt(rope.primaryPosition);
  posts.UpdateConnectorsAt(rope.secondaryPosition);
}

// Creates the rope's object between its two squares, and adds it to `controllers`.
template <class Controller, class Controllers, class RopePtr>
void Show(const RopePtr& rope, const std::shared_ptr<const Template>& look, GameObject* root, Controllers& controllers,
          RopeConnectorsHandler& posts) {
  auto* const controller = GarbageBoy::SpawnThis(look, rope->Middle(), 0, root)->template Get<Controller>();
  controller->SetModel(rope);
  controllers[rope] = controller;
  RefreshPosts(posts, *rope);
}

// Removes all ropes and their objects, also those that are just tearing.
template <class Controller, class Controllers>
void Clear(const GameObject& root, WallTable& ropes, Controllers& controllers, RopeConnectorsHandler& posts) {
  for (auto* const controller : root.GetBelow<Controller>(true)) GarbageBoy::DespawnThis(&controller->Object());
  controllers.clear();
  ropes.Clear();
  posts.Clear();
}

}  // namespace RopeObjects
