/*
 * Shows rewards as ribbons, chests, carts, bubbles and lists, along with the end of a level, won
 * or lost. Most screens put a single part on the empty popup stage and hand it made-up rewards, so
 * no level has to be played. The waits then choose the moment of the animation: long ones let the
 * rewards arrive, short ones catch them on their way.
 */
#include "engine/draw/Sprite.h"
#include "engine/objects/GameObject.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/shelf/LevelSuccessPopup1.h"
#include "game/hud/shelf/RewardsArea.h"
#include "game/level/events/LossCollectionBoard.h"
#include "tools/driver/Screens.h"

namespace {

using enum RewardableItemEnum;

// The order matters: the bubble shows only the first five pairs, from Coin to TNT, while the
// ribbon and the cart take all eight.
const SidePanelPopUp::Pairs kPack{{Coin, 2500},
                                  {Unlimited_Life, 60},
                                  {Mallet, 2},
                                  {MultiRocket, 2},
                                  {TNT, 1},
                                  {BombAndRocket, 3},
                                  {Unlimited_Propeller, 30},
                                  {Unlimited_MultiColorBooster, 15}};

// The stage has to be open before the part is spawned, because the part goes under its MainCanvas.
// The caller gets a reference to an object that belongs to the scene and must not delete it.
GameObject& Stage(Game& game, const char* part) {
  game.Open("PopupStage");
  game.Step();
  return *GameObject::Spawn(part, Scenes::Find("MainCanvas"));
}

void ShowBubble(Game& game, Vec3 at, InfoPopUpLayoutType layout) {
  GameObject& panel = Stage(game, "rewards/bubble");
  // The bubble needs an object to point at. The chest sits beside the panel under the same parent,
  // so `at` is measured in the parent's space.
  GameObject& chest = *GameObject::Spawn("button/info", panel.Parent());
  chest.SetLocalPosition(at);
  CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(
      "@rewards.yours", std::span(kPack).first(5), &chest, layout);
  game.Advance(0.5);
  // Stops the tweens below the panel, so that the bubble stays as it is now.
  Tween::KillBelow(panel);
}

}  // namespace

SCREEN("RibbonRewardScreen", [](Game& game) {
  Stage(game, "rewards/side-panel");
  SidePanelPopUp::MoveItemInScreen({{Unlimited_BombAndRocket, 30}}, {});
  game.Advance(3);
  game.Find("RibbonRewardScreen")->Find("double")->SetActive(true);
});

SCREEN("RibbonRewardScreen/pack", [](Game& game) {
  Stage(game, "rewards/side-panel");
  SidePanelPopUp::MoveItemInScreen(kPack, {}, "Come Back Reward!");
  game.Advance(3);
});

SCREEN("RibbonRewardScreen/collecting", [](Game& game) {
  GameSteps::GoHome(game);
  SidePanelPopUp::MoveItemInScreen(kPack, {});
  game.Advance(3);
  game.Tap("done");
  // Stops soon after the tap, while the rewards are still being collected. This one starts from
  // home instead of the bare stage.
  game.Advance(1.6);
});

SCREEN("RibbonRewardChestScreen", [](Game& game) {
  Stage(game, "rewards/side-panel");
  SidePanelPopUp::MoveItemInChest({{Star, 2}, {MagicWand, 1}, {Propeller, 2}}, {});
  game.Advance(3);
});

SCREEN("Rewards/cart", [](Game& game) {
  Stage(game, "rewards/side-panel");
  SidePanelPopUp::MoveItemsInCart(kPack, {});
  game.Advance(3);
});

SCREEN("Rewards/bubble-above", [](Game& game) { ShowBubble(game, {820, -300}, InfoPopUpLayoutType::HORIZONTAL); });
SCREEN("Rewards/bubble-beside", [](Game& game) { ShowBubble(game, {-500, 400}, InfoPopUpLayoutType::VERTICAL); });

SCREEN("Rewards/area", [](Game& game) {
  using enum ExchangeTypeEnum;
  Stage(game, "rewards/area")
      .Get<RewardsArea>()
      ->Init({{Score, 1, 100}, {Unlimited, 1, 1800}, {Booster, 4, 1}, {Booster, 3, 2}}, 0);
  game.Advance(1);
});

SCREEN("Rewards/loss-board", [](Game& game) {
  GameSteps::EnterLevel(game, 3);
  game.Advance(4);
  // The streak is written before the popup opens, so that it is there when the popup reads it.
  game.Prefs().Set("CurrentWinStreak", 7);
  game.Open("LevelQuitPopup");
  GameObject& popup = *game.Find("LevelQuitPopup");
  LossCollectionBoard& board = *popup.GetFirstBelow<LossCollectionBoard>(true);
  // Fills the board before it is switched on below, so that the three entries are there when it
  // becomes active. The search includes inactive objects.
  for (const char* icon : {"candy/red", "icon/old-key", "candy/blue"})
    board.eventProgress.push_back({.amount = 24, .eventIcon = Sprite::Named(icon)});
  popup.Find("progress")->SetActive(false);
  board.Object().SetActive(true);
});

SCREEN("LevelSuccessPopup1", [](Game& game) {
  game.Open("LevelSuccessPopup1");
  // Opening the popup alone gives it no result, since no level was won, so the rewards are passed
  // in by hand.
  game.Get<LevelSuccessPopup1>()->Init(ExchangeDataBase(ExchangeTypeEnum::Score, 2, 1),
                                       ExchangeDataBase(ExchangeTypeEnum::Score, 1, 120), {}, true);
});
