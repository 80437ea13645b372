#pragma once

#include <memory>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/core/items/Match3BoosterType.h"

class Match3BoosterItem;
class Template;

// Tells a tool's button which tool it is. With a strike it also brings the tool to the manager, which has fields of its
// own for the first four.
class ToolKindComponent : public Component {
 public:
  static void Describe(Description<ToolKindComponent>& type);
  explicit ToolKindComponent(Match3BoosterType kind = Match3BoosterType::None) : kind(kind) {}
  void OnStart() override;

  Match3BoosterType kind;
  Ref<Match3BoosterItem> boosterItem;
  // Where the button goes while its tool is armed.
  Ref<GameObject> placeholder;
  std::shared_ptr<const Template> strike;
  // Rises from a square that the tool cannot strike.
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

// Lies behind the board: a touch beside the squares puts the armed tool away, unless a tutorial is teaching it.
class Match3BoosterBGComponent final : public Component, public PointerTarget {
 public:
  void OnPressed(const Touch& touch) override;
  // True while a tool is armed. Else a thumb that rests beside the board would count as playing.
  bool IsInteractable() const override;
};
