#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"

REGISTER(BoardCandyObstacleItemView);
REGISTER(AnimatedObstacleView);

void BoardCandyObstacleItemView::Sounds::Describe(Description<Sounds>& type) {
  type.Field("click", &Sounds::click).Field("destroy1", &Sounds::destroy1).Field("destroy2", &Sounds::destroy2);
}

void BoardCandyObstacleItemView::Describe(Description<BoardCandyObstacleItemView>& type) {
  using Self = BoardCandyObstacleItemView;
  type.Field("defaultItemSpriteRenderer", &Self::defaultItemSpriteRenderer)
      .Field("baseItemSortingOrder", &Self::baseItemSortingOrder)
      .Field("pictures", &Self::pictures)
      .Field("sounds", &Self::sounds)
      .Call("PlayClickAudio", &Self::PlayClickAudio)
      .Call("PlayDestroy1Audio", &Self::PlayDestroy1Audio)
      .Call("PlayDestroy2Audio", &Self::PlayDestroy2Audio);
}

void BoardCandyObstacleItemView::ShowLayer() {
  if (!obstacleItemModel || !defaultItemSpriteRenderer) return;
  const auto picture = pictures.find(obstacleItemModel->type);
  if (picture != pictures.end()) defaultItemSpriteRenderer->SetSprite(picture->second);
}

void BoardCandyObstacleItemView::SetItemOrderLayer(int order) {
  if (defaultItemSpriteRenderer) defaultItemSpriteRenderer->SetSortingOrder(order);
}

void BoardCandyObstacleItemView::Play(Sound sound) {
  if (sound) CandyAudioPoolManager::Play(*sound);
}

void AnimatedObstacleView::Describe(Description<AnimatedObstacleView>& type) {
  type.Base<BoardCandyObstacleItemView>().Field("animator", &AnimatedObstacleView::animator);
}

void AnimatedObstacleView::SetObstacleItemType(ObstacleItemType type) {
  const std::string state = Concat(EnumName(type), "Idle");
  if (!animator) animator = Object().Get<Animator>();
  animator->SetEnabled(true);
  animator->PlayFrom(state, IdlesOutOfStep(type) ? Random::Value() * animator->ClipLength(state) : 0);
}
