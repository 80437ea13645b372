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

// One booster that can be taken into a level. Choosing it spends nothing; the board does that.
class LevelEnterBoosterItem final : public Component {
 public:
  static void Describe(Description<LevelEnterBoosterItem>& type);

  void SetType(Match3BoosterType type);
  Match3BoosterType GetType() const { return boosterType; }
  // The timed item that stands for this booster, and its seconds; 0 while it does not run.
  UnlimitedTypeEnum UnlimitedType() const;
  int UnlimitedSeconds() const;

  void OnButtonClick();
  bool IsSelected() const { return state == State::Selected; }
  void PreSelect();
  // Counts up to what the player owns now.
  void RefreshAfterBuy() { Run(AnimateIncrease()); }
  void RefreshAfterUnlimitedFinish();
  // The last one may be gone that was chosen here.
  void RefreshAfterSync();
  void UpdateView();

  // For developers: the unlock effect is due again.
  void Test();
  void TestEffectCheck();

 private:
  using State = LevelEnterBoosterItemState;

  // The level that unlocks it; 0 once the player has it.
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
  // The second half of a double tap would take back what the first half chose.
  DoubleTap doubleTap;
  Match3BoosterType boosterType{};
  bool isBoosterDisabled = false;
};
