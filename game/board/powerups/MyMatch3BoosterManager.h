#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/Match3BoosterItemSelection.h"
#include "game/core/items/Match3BoosterType.h"

class Camera;
class Drawable;
class Match3BoosterItem;
class Template;

// The tools beside the board, and the boosters that the player takes into a level.
//
// A tap on its button arms a tool. It then strikes the next square that the player taps, if ToolRules allows that. Only
// one tool can be armed at a time. Input is locked from the tap on the square until the event OnTriggerRelease in the
// strike's clip.
class MyMatch3BoosterManager final : public BoardManager<MyMatch3BoosterManager>, public I_Boosters {
 public:
  using PowerUps = std::vector<DropItemType>;
  using TemplatePtr = std::shared_ptr<const Template>;
  using enum Match3BoosterType;

  static void Describe(Description<MyMatch3BoosterManager>& type);

  struct Tool {
    Ref<Match3BoosterItem> button;
    // The button's parent while the tool is armed.
    Ref<GameObject> placeholder;
    TemplatePtr strike;
    // Appears on a square that the tool can't strike.
    TemplatePtr marker;
  };

  void AddTool(Match3BoosterType kind, Tool tool) { tools[kind] = std::move(tool); }

  // These functions take any tool. The named ones below do the same for one tool, for example UseHammerOn.
  void SetSelection(Match3BoosterType tool, bool selected);
  bool CanUseOn(Match3BoosterType tool, SquarePos position) const;
  void UseOn(Match3BoosterType tool, SquarePos position);
  void CreateNotUsableTween(Match3BoosterType tool, SquarePos position);
  Match3BoosterItem& ButtonOf(Match3BoosterType tool) const;

  bool IsAnyToolArmed() const override { return armedTool != None; }
  // Disarms the armed tool, if there is one, and resets its button.
  void PutArmedToolAway();
  void UseArmedBoosterOn(SquarePos position) override;

  void SetHammerBoosterSelection(bool selectedBooster) { SetSelection(Mallet, selectedBooster); }
  void SetMultiColorBoosterHammerBoosterSelection(bool selected) { SetSelection(MagicWand, selected); }
  void SetCrossBoosterSelection(bool selected) { SetSelection(CrossBooster, selected); }
  void SetBombBoosterSelection(bool selected) { SetSelection(BombBooster, selected); }
  bool IsHammerBoosterSelected() const { return armedTool == Mallet; }
  bool IsMultiColorBoosterHammerBoosterSelected() const { return armedTool == MagicWand; }
  bool IsCrossHammerSelected() const { return armedTool == CrossBooster; }
  bool IsBombHammerBoosterSelected() const { return armedTool == BombBooster; }

  void ShowHammerBoosterHint() { SetHint(Mallet, true); }
  void ShowMultiColorBoosterHammerHint() { SetHint(MagicWand, true); }
  void ShowCrossBoosterHint() { SetHint(CrossBooster, true); }
  void ShowBombBoosterHint() { SetHint(BombBooster, true); }
  void HideHammerBoosterHint() { SetHint(Mallet, false); }
  void HideMultiColorBoosterHammerHint() { SetHint(MagicWand, false); }
  void HideCrossBoosterHint() { SetHint(CrossBooster, false); }
  void HideBombBoosterHint() { SetHint(BombBooster, false); }

  bool CanUseHammerBoosterOn(SquarePos position) const { return CanUseOn(Mallet, position); }
  bool CanUseMultiColorBoosterHammerOn(SquarePos position) const { return CanUseOn(MagicWand, position); }
  bool CanUseCrossBoosterHammerBoosterOn(SquarePos position) const { return CanUseOn(CrossBooster, position); }
  bool CanUseBombBoosterHammerBoosterOn(SquarePos position) const { return CanUseOn(BombBooster, position); }
  void UseHammerOn(SquarePos position) { UseOn(Mallet, position); }
  void UseMultiColorBoosterHammerBoosterOn(SquarePos position) { UseOn(MagicWand, position); }
  void UseCrossBoosterHammerBoosterOn(SquarePos position) { UseOn(CrossBooster, position); }
  void UsebombBoosterHammerBoosterOn(SquarePos position) { UseOn(BombBooster, position); }
  void CreateHammerBoosterNotUsableTween(SquarePos position) { CreateNotUsableTween(Mallet, position); }
  void CreateMultiColorBoosterHammerNotUsableTween(SquarePos position) { CreateNotUsableTween(MagicWand, position); }
  void CreateCrossBoosterHammerBoosterNotUsableTween(SquarePos position) {
    CreateNotUsableTween(CrossBooster, position);
  }
  void CreateBombBoosterHammerBoosterNotUsableTween(SquarePos position) { CreateNotUsableTween(BombBooster, position); }

  // Takes one booster from the wallet and reports its use. Returns false and does nothing if the player has none.
  bool UseBooster(Match3BoosterType boosterType, int reasonId = 0, int reasonItemId = 0);
  void RefreshViewsScreen();
  void RefreshScreenViewsAfterBuy();
  // The first darkens everything around the board, the second makes it bright again.
  void FadeOutPanel();
  void FadeInPanel();
  void CallDropDestroyEventIfSubscribed(SquarePos position) const;

  void InitLevel(CandyLevelModelData& candyLevelModelData, const Match3BoosterItemSelection& selectedItemBoosters);
  bool CheckAnyBoosterSelected() const { return !selectedBoosters.selectionsOfBooster.empty(); }
  bool CheckDoublePropellerActive() const { return selectedBoosters.selectionsOfBooster.contains(DoublePropellers); }
  int GetBoosterActivationMoveNumber() const override;
  // Spends the boosters that were chosen for the level, except those that the player can use without limit.
  void UseBoosters(int reasonId);
  Routine WaitAndActivateBoosters() override;
  // The first places the chosen boosters on the board, and then calls the second. The second places those that the
  // event Booster Rush gives. `activeComplete` is called at the end, even if there was nothing to place.
  void ActiveBoosters(Callback<> activeComplete);
  void ActiveStreakBoosters(Callback<> activeComplete);
  // Replaces free candies with these power-ups. If there aren't enough free candies, the other power-ups are placed
  // after a later move.
  void CreatePowerUps(const PowerUps& powerUps);
  // Replaces the candy on the square by the power-up. If there is no free candy on this square any more, takes another
  // square. If the board has no free candy at all, the power-up is placed after a later move.
  void CreatePowerUpAt(SquarePos squareItemPosition, DropItemType powerUpType);
  // For a player who is out of moves and has bought more. The power-ups jump onto the board, then the level goes on.
  void CreatePowerUpsForOOM(const PowerUps& powerUps);
  void PlayDoublePropellerAnimation();
  // Recommends a booster to a player who keeps losing and has one life left. Returns None for all others, and if the
  // player knows no booster yet.
  Match3BoosterType CheckRecommendationBooster() const;

  void InitLevel(CandyLevelModelData& level) override;
  void RegisterMove() override;
  // Ends all strikes and drops the power-ups that wait for a free candy. The boosters chosen for the level stay.
  void Clear() override;
  void OnUpdate() override;

  Ref<Camera> camera;
  Ref<Match3BoosterItem> hammerBoosterUIitem;
  Ref<Match3BoosterItem> MultiColorBoosterHammerUIitem;
  Ref<Match3BoosterItem> crossBoosterUIitem;
  Ref<Match3BoosterItem> bombBoosterUIitem;
  // The squares for the power-ups that are being placed. The first one is used next.
  std::vector<SquarePos> boosterItemPositions;
  bool IsUseBoosterInThisLevel = false;
  bool isPlayedBoosterRushAnimation = false;

 private:
  void OnManagerCreated() override;
  const Tool& ToolOf(Match3BoosterType kind) const;
  void SetHint(Match3BoosterType tool, bool shown);
  void PrepareSquares(int count);
  void PlaceOnPreparedSquares(const PowerUps& powerUps);
  Routine PlaceWaitingPowerUps();

  TemplatePtr powerUpCreateParticleObject;
  Ref<Drawable> RightPanelObjectFade;
  Ref<Drawable> leftPanelObjectBottomFade;
  std::vector<Ref<Drawable>> backgroundFades;
  Ref<GameObject> hammerItemPlaceholder;
  Ref<GameObject> MultiColorBoosterHammerPlaceholder;
  Ref<GameObject> croosBoosterPlaceHolder;
  Ref<GameObject> bombBoosterPlaceHolder;
  TemplatePtr doublePropellerAnimation;
  TemplatePtr hammerItemAnimation;
  TemplatePtr MultiColorBoosterHammerAnimation;
  TemplatePtr crossBoosterAnimation;
  TemplatePtr bombBoosterAnimation;
  TemplatePtr MultiColorBoosterNotUsableTween;
  TemplatePtr hammerNotUsableTween;
  TemplatePtr crossBoosterNotUsableTween;
  TemplatePtr bombBoosterNotUsableTween;

  std::map<Match3BoosterType, Tool> tools;
  Match3BoosterType armedTool = None;
  Match3BoosterItemSelection selectedBoosters;
  Ref<CandyLevelModelData> levelModel;
  int boosterCount = 0;
  PowerUps waitingPowerUps;
  // The objects of running strikes, and the two propellers that cross the screen for the double-propeller booster.
  std::vector<Ref<GameObject>> liveEffects;
};
