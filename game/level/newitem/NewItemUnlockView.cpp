/*
 * Decides whether a sign announces an upcoming item, then fills it in and swings it. Enabling the
 * component runs the check, which loads the data once and stops at the nearest level with an
 * entry. An obstacle entry is first turned into a picture entry, so one method sets text and image
 * for both kinds. That method also stores the level that the info text quotes later.
 */
#include "game/level/newitem/NewItemUnlockView.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/powerups/Match3BoardItemSpriteHandler.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/ports/RewardPort.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(NewItemUnlockView);

namespace {

using Self = NewItemUnlockView;

constexpr char kDataPath[] = "collections/NewItemUnlockData";
constexpr int kLevelsAhead = 5;

int CurrentLevel() { return MyDB::GetIntData("Level"); }

}  // namespace

CHECK_CONTENT(kDataPath, NewItemUnlockData);

void ItemUnlockInfo::Describe(Description<ItemUnlockInfo>& type) {
  type.Field("obstacleItemType", &ItemUnlockInfo::obstacleItemType).Field("level", &ItemUnlockInfo::level);
}

void ItemUnlockSpriteInfo::Describe(Description<ItemUnlockSpriteInfo>& type) {
  type.Field("itemSprite", &ItemUnlockSpriteInfo::itemSprite).Field("level", &ItemUnlockSpriteInfo::level);
}

void NewItemUnlockData::Describe(Description<NewItemUnlockData>& type) {
  type.Field("itemUnlockInfos", &NewItemUnlockData::itemUnlockInfos)
      .Field("itemUnlockSpriteInfos", &NewItemUnlockData::itemUnlockSpriteInfos);
}

void NewItemUnlockView::Describe(Description<NewItemUnlockView>& type) {
  type.Field("mainRopeSceneObject", &Self::mainRopeSceneObject)
      .Field("_ropeBg", &Self::_ropeBg)
      .Field("itemImage", &Self::itemImage)
      .Field("popUpText", &Self::popUpText)
      .Field("RoateObj", &Self::RoateObj)
      .Field("target", &Self::target)
      .Field("time", &Self::time)
      .Field("easeCurve", &Self::easeCurve)
      .Call("ShowInfoText", &Self::ShowInfoText);
}

void NewItemUnlockView::CheckForNewItemUnlockView() {
  const int current = CurrentLevel();
  // Hide the sign first, so that a return below without an entry leaves it hidden.
  mainRopeSceneObject->SetActive(false);
  if (current <= DBKeys::adsVisibleAfterThisLevel) return;
  if (!newItemUnlockData) newItemUnlockData = Assets::Load<NewItemUnlockData>(kDataPath);
  const auto& [obstacles, pictures] = *newItemUnlockData;
  // At level 10 this looks at levels 10 to 15, both included. The nearest level wins, and within
  // one level an obstacle comes before a picture.
  for (int level = current; level <= current + kLevelsAhead; ++level) {
    const auto obstacle = std::ranges::find(obstacles, level, &ItemUnlockInfo::level);
    if (obstacle != obstacles.end()) return ShowNextCandyUnlockView(*obstacle);
    const auto picture = std::ranges::find(pictures, level, &ItemUnlockSpriteInfo::level);
    if (picture != pictures.end()) return ShowNextCandyUnlockView(*picture);
  }
}

void NewItemUnlockView::ShowNextCandyUnlockView(const ItemUnlockInfo& info) {
  const SpritePtr picture =
      Match3BoardItemSpriteHandler::Instance->GetBoardCandyObstacleItemSprite(info.obstacleItemType);
  ShowNextCandyUnlockView(ItemUnlockSpriteInfo{picture, info.level});
}

void NewItemUnlockView::ShowNextCandyUnlockView(const ItemUnlockSpriteInfo& info) {
  mainRopeSceneObject->SetActive(info.itemSprite != nullptr);
  if (!info.itemSprite) return;
  shownLevel = info.level;
  popUpText->SetTerm(info.level == CurrentLevel() ? "New Item In This Level" : "New Item After Lv-{0}", info.level);
  itemImage->SetSprite(info.itemSprite);
  RotateObject();
}

void NewItemUnlockView::RotateObject() {
  if (!RoateObj) return;
  RoateObj->SetLocalScale(1);
  RoateObj->SetActive(true);
  // Stop the old tween before the angle is reset. Otherwise it would go on turning the same object
  // beside the new one.
  s.Kill();
  RoateObj->SetLocalAngle(0);
  const auto swing = [this](float angle) {
    return Tween::Turn(RoateObj, angle, time * 2).SetEase(easeCurve).SetUnscaled();
  };
  // The handler runs after this method has returned, so it holds its own copy of the lambda. It
  // stores the endless swing in `s`, where the next Kill finds it.
  s = swing(target).OnComplete(this, [this, swing] { s = swing(-target).SetLoops(Tween::kEndless, Loop::YoYo); });
}

// The toast is the fallback for when the port reports that it has shown no bubble.
void NewItemUnlockView::ShowInfoText() {
  const std::string text = Terms::Get("This Item unlock at", {shownLevel});
  if (!RewardPort::Get().ShowInfoBubble(text, *_ropeBg)) ToastMessageController::Show(text, false);
}
