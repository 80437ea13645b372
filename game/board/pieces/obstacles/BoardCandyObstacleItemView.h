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

// Shows an obstacle and plays its sounds.
class BoardCandyObstacleItemView : public Component {
 public:
  static void Describe(Description<BoardCandyObstacleItemView>& type);

  void SetItemModel(ObstacleModelPtr model) { obstacleItemModel = std::move(model); }
  // Shows the sprite that `pictures` has for the current layer, if there is one. Called when the object is created, and
  // near the end of every hit.
  virtual void ShowLayer();
  // Starts the idle animation of this layer.
  virtual void SetObstacleItemType(ObstacleItemType /*type*/) {}
  virtual void SetItemOrderLayer(int order);
  void OnUseEnded() override { obstacleItemModel = nullptr; }

  // Called by animation clips: when the obstacle is touched, when its last layer is removed, and when an upper layer is
  // removed. If `sounds` has no sound for this, nothing is played.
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

// A view that plays an idle animation for each layer. Its state has the name of the type, for example "SimpleBox2Idle".
class AnimatedObstacleView : public BoardCandyObstacleItemView {
 public:
  static void Describe(Description<AnimatedObstacleView>& type);

  void SetObstacleItemType(ObstacleItemType type) override;

  // If the template does not name an animator, this is the one on the same object.
  Ref<Animator> animator;

 protected:
  // If true, the idle animation starts at a random point, so that neighbours do not move in step.
  virtual bool IdlesOutOfStep(ObstacleItemType /*type*/) const { return false; }
};
