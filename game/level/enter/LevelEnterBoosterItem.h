#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/time/Routine.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/shell/helpers/DoubleTap.h"

class Animator;
class Match3SoundComponent;
class SimpleTimeUI;
class Text;
enum class Match3BoosterType;

NAMED_ENUM(LevelEnterBoosterItemState, None, Selected, Enabled, Disabled);

// One booster in the popup before a level. Choosing it spends nothing; the board spends it when the level starts.
class LevelEnterBoosterItem final : public Component {
 public:
  static void Describe(Description<LevelEnterBoosterItem>& type);

  void SetType(Match3BoosterType type);
  Match3BoosterType GetType() const { return boosterType; }
  // These two return the timed item that makes this booster unlimited, and the seconds that are left of it, or 0.
  UnlimitedTypeEnum UnlimitedType() const;
  int UnlimitedSeconds() const;

  void OnButtonClick();
  bool IsSelected() const { return state == State::Selected; }
  void PreSelect();
  // Counts the shown amount up to what the player owns now.
  void RefreshAfterBuy() { Run(AnimateIncrease()); }
  void RefreshAfterUnlimitedFinish();
  // Call this after a sync. If another device has used the last booster of this kind, it is no longer chosen.
  void RefreshAfterSync();
  void UpdateView();

  // These two are for developers. The first one makes the unlock effect due again, the second one also plays it.
  void Test();
  void TestEffectCheck();

 private:
  using State = LevelEnterBoosterItemState;

  // Returns the level that unlocks this booster, or 0 if it is unlocked.
  int PendingUnlockLevel() const;
  bool IsUsable() const;
  std::string UnlockEffectKey() const;
  void ChangeState(State newState);
  void Refuse();
  void CheckUnlock();
  Routine AnimateIncrease();

  Ref<Animator> buttonAnimator;
  Ref<Animator> amountAnimator;
  Ref<Text> boosterCountText;
  Ref<Text> boosterUnlockText;
  Ref<Text> notUnlockedText;
  Ref<GameObject> timeArea;
  Ref<SimpleTimeUI> unlimitedRemainingTime;
  Ref<Match3SoundComponent> amountIncreaseSound;
  Ref<GameObject> unlockedParticle;

  int amount = 0;
  int intConfiguration = 0;
  bool preSelected = false;
  State state = State::None;
  // Ignores the second half of a double tap, which would undo the choice of the first half.
  DoubleTap doubleTap;
  Match3BoosterType boosterType{};
  bool isBoosterDisabled = false;
};
