#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/core/items/Match3BoosterType.h"

class Match3BoosterItem;

// Tells a tool's button which tool it is.
class ToolKindComponent : public Component {
 public:
  static void Describe(Description<ToolKindComponent>& type);
  void OnStart() override;

  Ref<Match3BoosterItem> boosterItem;

 protected:
  explicit ToolKindComponent(Match3BoosterType kind) : kind(kind) {}

 private:
  Match3BoosterType kind;
};

struct MalletUIComponent final : ToolKindComponent {
  MalletUIComponent() : ToolKindComponent(Match3BoosterType::Mallet) {}
};

struct MagicWandUIComponent final : ToolKindComponent {
  MagicWandUIComponent() : ToolKindComponent(Match3BoosterType::MagicWand) {}
};

struct MultiRocketUIComponent final : ToolKindComponent {
  MultiRocketUIComponent() : ToolKindComponent(Match3BoosterType::CrossBooster) {}
};

struct TNTUIComponent final : ToolKindComponent {
  TNTUIComponent() : ToolKindComponent(Match3BoosterType::BombBooster) {}
};

// Lies behind the board: a touch beside the squares puts the armed tool away, unless a tutorial is teaching it.
class Match3BoosterBGComponent final : public Component, public PointerTarget {
 public:
  void OnPressed(const Touch& touch) override;
};
