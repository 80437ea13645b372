/*
 * Finds the picture for a goal and puts it on an image. The search goes from special to general: a
 * flight picture if the piece is flying, then the fixed table, then the obstacle families. Each
 * step gives null when it knows nothing, and that starts the next one.
 */
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"

#include "engine/ui/Image.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"

REGISTER(Match3TargetObjectViewItemUI);

namespace {

using Goal = Match3TargetItemEnum;

// The pictures for goals about obstacles are in ObstacleFamilies.cpp.
constexpr std::pair<Match3TargetItemEnum, std::string_view> kPictures[] = {
    {Goal::None, "item/coin"},
    {Goal::BlueColor, "candy/blue"},
    {Goal::GreenColor, "candy/green"},
    {Goal::YellowColor, "candy/yellow"},
    {Goal::PurpleColor, "candy/purple"},
    {Goal::OrangeColor, "candy/orange"},
    {Goal::RedColor, "candy/red"},
    {Goal::Bomb, "power/bomb"},
    {Goal::Rocket, "power/rocket-v"},
    {Goal::MultiColorBooster, "power/multicolour"},
    {Goal::Propeller, "power/propeller"},
    {Goal::AnyPowerUp, "reward/bomb-rocket"},
    {Goal::BlueCup, "piece/cup"},
    {Goal::BlueCup2, "piece/cup"},
    {Goal::Penguin, "piece/penguin"},
    {Goal::LeafAndTeddy, "piece/teddy"},
    {Goal::PinkFruit, "piece/fruit"},
    {Goal::Balloon, "goal/balloons"},
    {Goal::Boomerang, "goal/boomerangs"},
    {Goal::HenBlock, "goal/hen"},
    {Goal::BlueCartoon, "greedy/right"},
    {Goal::ChocoKulfi, "lolly/2-v"},
    {Goal::MilkBottle, "part/bottle"},
    {Goal::StraberryPie, "block/pie"},
    {Goal::JamCups, "goal/jamjars"},
    {Goal::FlowerSeed, "part/flower-pink"},
};

// Gives null for kinds that look the same in flight, and also when there is no drop manager. The
// caller then falls back to the normal picture, so fruit without a manager gets "piece/fruit".
SpritePtr FlightPicture(Match3TargetItemEnum type) {
  const DropCandyItemManager* const drops = DropCandyItemManager::Instance;
  if (!drops) return nullptr;
  if (type == Goal::PinkFruit) return drops->PinkFruitTweenSprite;
  if (type == Goal::WhiteCream) return drops->WhiteCreamTweenSprite;
  return type == Goal::YellowCream ? drops->YellowCreamTweenSprite : nullptr;
}

}  // namespace

SpritePtr Match3TargetItemsImages::Of(Match3TargetItemEnum type) {
  // The table is searched first, so a row here wins over an obstacle family for the same goal.
  for (const auto& [kind, path] : kPictures) {
    if (kind == type) return Sprite::Named(path);
  }
  const ObstacleFamily* const family = ObstacleFamilies::OfGoal(type);
  return family ? Sprite::Named(family->goalPicture) : nullptr;
}

void Match3TargetObjectViewItemUI::Describe(Description<Match3TargetObjectViewItemUI>& type) {
  type.Field("dropItemSpriteRenderer", &Match3TargetObjectViewItemUI::dropItemSpriteRenderer);
}

void Match3TargetObjectViewItemUI::SetDropType(GoalModelPtr targetBasemodel) {
  // The parameter is empty after this move, so the next line must read the type from the member.
  baseModel = std::move(targetBasemodel);
  SetDropType(baseModel->match3targetItemType, false);
}

void Match3TargetObjectViewItemUI::SetDropType(Match3TargetItemEnum targetItemType, bool isTween) {
  // The image is switched on even if no picture is found. It then shows the sprite it had before.
  dropItemSpriteRenderer->SetEnabled(true);
  SpritePtr picture = isTween ? FlightPicture(targetItemType) : nullptr;
  // A blue candy in flight has no flight picture, so it gets "candy/blue" here.
  if (!picture) picture = Match3TargetItemsImages::Of(targetItemType);
  if (picture) dropItemSpriteRenderer->SetSprite(std::move(picture));
}
