#pragma once

#include <memory>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/core/items/Match3BoosterType.h"

class Match3BoosterItem;
class Template;

// Tells a tool's button which tool it is. If `strike` is set, also adds the tool to MyMatch3BoosterManager. The first
// four tools leave it empty, because the manager has its own fields for them.
class ToolKindComponent : public Component {
 public:
  static void Describe(Description<ToolKindComponent>& type);
  explicit ToolKindComponent(Match3BoosterType kind = Match3BoosterType::None) : kind(kind) {}
  void OnStart() override;

  Match3BoosterType kind;
  Ref<Match3BoosterItem> boosterItem;
  // The button's parent while the tool is armed.
  Ref<GameObject> placeholder;
  std::shared_ptr<const Template> strike;
  // Rises from a square that the tool can't strike.
  std::shared_ptr<const Template> refusal;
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

// Lies behind the board. A touch beside the squares disarms the tool, unless a tutorial is running.
class Match3BoosterBGComponent final : public Component, public PointerTarget {
 public:
  void OnPressed(const Touch& touch) override;
  // True while a tool is armed. Otherwise a thumb that rests beside the board would keep the other hand from playing.
  bool IsInteractable() const override;
};
