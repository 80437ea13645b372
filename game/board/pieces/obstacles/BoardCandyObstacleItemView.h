#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/Match3BoardSoundEnums.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

class Animator;
struct Sprite;
class SpriteView;

// Draws an obstacle and plays its sounds.
class BoardCandyObstacleItemView : public Component {
 public:
  static void Describe(Description<BoardCandyObstacleItemView>& type);

  void SetItemModel(ObstacleModelPtr model) { obstacleItemModel = std::move(model); }
  // The picture that `pictures` has for the model, if any. It comes with the object, and near the end of every hit.
  virtual void ShowLayer();
  // Begins the idle motion of that layer.
  virtual void SetObstacleItemType(ObstacleItemType /*type*/) {}
  virtual void SetItemOrderLayer(int order);
  void OnUseEnded() override { obstacleItemModel = nullptr; }

  // Events of the clips: a tap, the last layer, an upper layer. A kind without that sound is silent.
  void PlayClickAudio() const { Play(sounds.click); }
  void PlayDestroy1Audio() const { Play(sounds.destroy1); }
  void PlayDestroy2Audio() const { Play(sounds.destroy2); }

  Ref<SpriteView> defaultItemSpriteRenderer;
  int baseItemSortingOrder = 0;
  std::map<ObstacleItemType, std::shared_ptr<const Sprite>> pictures;
  ObstacleModelPtr obstacleItemModel;

 protected:
  using Sound = std::optional<Match3BoardSoundEnums>;
  struct Sounds {
    static void Describe(Description<Sounds>& type);

    Sound click{};
    Sound destroy1{};
    Sound destroy2{};
  };

  Sounds sounds;

 private:
  static void Play(Sound sound);
};

// A view whose layers idle in the states called type + "Idle".
class AnimatedObstacleView : public BoardCandyObstacleItemView {
 public:
  static void Describe(Description<AnimatedObstacleView>& type);

  void SetObstacleItemType(ObstacleItemType type) override;

  // The object's own unless it is named.
  Ref<Animator> animator;

 protected:
  // Whether the idle begins anywhere, so that neighbours do not move in step.
  virtual bool IdlesOutOfStep(ObstacleItemType /*type*/) const { return false; }
};
