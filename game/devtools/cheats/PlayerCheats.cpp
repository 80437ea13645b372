// Cheats that change the player's level, wallet, boosters and modes.

#include "engine/objects/Scenes.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/cheats/PanelCheat.h"
#include "game/devtools/cheats/TypedNumber.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/loading/LoadingManager.h"

using namespace MansionTestArgumentHelper;

// Sets the player's level, then updates the parts of the home screen that depend on it.
class GotoLevelTest final : public CheatBase {
 public:
  static void Describe(Description<GotoLevelTest>& type) { type.Inject(&GotoLevelTest::_mockScoreManager); }

  void Prepare() override { SetIntArgument(*this, "LevelSet", _mockScoreManager->GetLevel()); }

  void ApplyCheat() override {
    // An emptied field makes value() throw, so the level stays as it was and nothing is refreshed.
    _mockScoreManager->SetLevelCheat(GetIntArgument(*this, "LevelSet").value());
    // Either object may be absent in the current scene. Both updates come after the level is set,
    // so that they work with the new one.
    if (SceneButtonsUI::Instance) SceneButtonsUI::Instance->RefreshLevel();
    if (auto* const loader = Scenes::FindOne<MainSceneLoader>()) loader->CheckBoosterUnlocks();
  }

 private:
  Ref<MyMockScoreManager> _mockScoreManager;
};
REGISTER_CHEAT(GotoLevelTest);

// Adds to the player's scores or sets them to exact amounts. The table kUsual drives the fields
// and both actions, so a new row there is enough to support another type. EnumName gives the label
// in Prepare and again when the value is read, so the two must stay the same.
class ScoresTest final : public CheatBase {
 public:
  void Prepare() override {
    for (const auto& [type, amount] : kUsual) SetIntArgument(*this, EnumName(type), amount);
    SetDropdownArgument(*this, "Action", {"Increase", "Set"}, 0);
  }

  void ApplyCheat() override {
    GetDropdownArgument(*this, "Action").value() == "Set" ? SetAllScores() : IncreaseAllScores();
  }

  void SetAllScores() {
    for (const auto& [type, amount] : kUsual) UpdateScore(type);
  }
  void IncreaseAllScores() {
    for (const auto& [type, amount] : kUsual) IncreaseScore(type);
  }
  // SetAmount takes the change, not the new total. With 1200 coins held and 5000 wanted, it gets
  // 3800; with 6000 held, it gets -1000. An empty field counts as the amount held, so nothing
  // changes.
  void UpdateScore(ScoreTypeEnum type) {
    const int held = DataStoreManager::GetAmount(type);
    const int wanted = GetIntArgument(*this, EnumName(type)).value_or(held);
    if (wanted != held) DataStoreManager::SetAmount(type, wanted - held);
  }
  // An empty, zero or negative field is skipped, so this action can't take anything away.
  void IncreaseScore(ScoreTypeEnum type) {
    const int amount = GetIntArgument(*this, EnumName(type)).value_or(0);
    if (amount > 0) DataStoreManager::SetAmount(type, amount);
  }

 private:
  static constexpr std::pair<ScoreTypeEnum, int> kUsual[] = {
      {ScoreTypeEnum::Coin, 5000}, {ScoreTypeEnum::Star, 50}, {ScoreTypeEnum::Life, 5}};
};
REGISTER_CHEAT(ScoresTest);

// Starts or ends an unlimited mode of the chosen type. The dropdown holds the names of the enum's
// values, and ChosenType turns the selected name back into the value.
class UnlimitedTest final : public CheatBase {
 public:
  static void Describe(Description<UnlimitedTest>& type) { type.Inject(&UnlimitedTest::_unlimitedTypeManager); }

  void Prepare() override {
    constexpr int kUsualSeconds = 1800;
    std::vector<std::string> names;
    for (const UnlimitedTypeEnum type : EnumValues<UnlimitedTypeEnum>()) names.push_back(EnumName(type));
    SetDropdownArgument(*this, "Type", std::move(names), 0);
    SetIntArgument(*this, "DurationAsSeconds", kUsualSeconds);
    // The type is read when the button is pressed, so it follows the current selection. Capturing
    // `this` works because a cheat lives as long as the process.
    SetButtonArgument(*this, "End Limitless Mode", [this] { _unlimitedTypeManager->End(ChosenType()); });
  }

  void ApplyCheat() override {
    constexpr int kReason = 200004;
    _unlimitedTypeManager->Activate(ChosenType(), GetIntArgument(*this, "DurationAsSeconds").value(), kReason, 0);
  }

 private:
  // Gives Invalid if no option is selected or the name doesn't parse.
  UnlimitedTypeEnum ChosenType() const {
    return ParseEnum<UnlimitedTypeEnum>(GetDropdownArgument(*this, "Type").value_or(""))
        .value_or(UnlimitedTypeEnum::Invalid);
  }

  Ref<UnlimitedTypeManager> _unlimitedTypeManager;
};
REGISTER_CHEAT(UnlimitedTest);

// Unlocks the listed boosters in one go. It has no arguments, because it keeps the empty Prepare
// of PanelCheat.
class MansionTestBoosterUnlock final : public PanelCheat {
 public:
  static void Describe(Description<MansionTestBoosterUnlock>& type) {
    type.Inject(&MansionTestBoosterUnlock::unlockManager);
  }

  void ApplyCheat() override {
    using enum Match3BoosterType;
    for (const Match3BoosterType booster :
         {DoublePropellers, BombAndRocket, MultiColorBooster, BombBooster, CrossBooster}) {
      unlockManager->Unlock(UnlockType::Booster, int(booster));
    }
  }

 private:
  Ref<UnlockManager> unlockManager;
};
REGISTER_CHEAT(MansionTestBoosterUnlock);

// Shows the state of the tip feature, sets its level and resets its tutorial or its times. The
// texts are a snapshot from Prepare and don't follow later changes.
class TipLevelTest final : public PanelCheat {
 public:
  static void Describe(Description<TipLevelTest>& type) {
    // The base adds the popup manager, which HidePanel needs.
    type.Base<PanelCheat>()
        .Inject(&TipLevelTest::_tipManager)
        .Inject(&TipLevelTest::_loadingManager)
        .Inject(&TipLevelTest::_tutorialManager);
  }

  void Prepare() override {
    // The state's number is the index here, so the names must keep the order of the enum, and a
    // new state needs a name too.
    constexpr const char* kStates[] = {"NotAvailable", "WaitingPlay", "WaitingActivation",
                                       "Tutorial",     "Active",      "Cooldown"};
    SetInfo(*this, "State:", kStates[int(_tipManager->GetState())]);
    SetIntArgument(*this, "Level:", _tipManager->GetTipLevel());
    SetInfo(*this, "Cooldown:", Concat(_tipManager->GetCooldownTime()));
    SetButtonArgument(*this, "Reset Tutorial", [this] { ResetTutorial(); });
    SetButtonArgument(*this, "Reset Duration (Restart Required)", [this] { ResetDuration(); });
  }

  void ApplyCheat() override {
    // An emptied field throws here, before the panel is hidden.
    _tipManager->SetTipLevel(GetIntArgument(*this, "Level:").value());
    HidePanel();
  }

  void ResetTutorial() { _tutorialManager->ResetTutorial(TutorialDataType::TipLevel); }
  // The keys are deleted before the main scene loads, so that nothing read during the load finds
  // the old times.
  void ResetDuration() {
    _tipManager->DeleteTimeKeys();
    HidePanel();
    _loadingManager->LoadMainScene();
  }

 private:
  Ref<MyTipManager> _tipManager;
  Ref<LoadingManager> _loadingManager;
  Ref<TutorialManager> _tutorialManager;
};
REGISTER_CHEAT(TipLevelTest);

// Gives the tracker the number of tries and the old timestamp that the EasyMode settings ask for.
// The limits come from the game configuration, so the cheat follows changes to them.
class MansionTestEasyMode final : public PanelCheat {
 public:
  static void Describe(Description<MansionTestEasyMode>& type) {
    type.Inject(&MansionTestEasyMode::_match3ResultTracker).Inject(&MansionTestEasyMode::_gameConfigurationManager);
  }

  void ApplyCheat() override {
    constexpr int kUsualTries = 20;
    constexpr int kUsualMargin = 259200;
    constexpr int kBeyondMargin = 10;
    const int tries = _gameConfigurationManager->GetIntConfiguration("EasyMode.minTryCount", kUsualTries);
    const int margin = _gameConfigurationManager->GetIntConfiguration("EasyMode.lastWinMargin", kUsualMargin);
    // These tries are added to those already counted.
    for (int count = 0; count < tries; ++count) _match3ResultTracker->Increase_TryCount();
    // Goes 10 seconds past the margin, so that the time isn't right on the limit. With a margin of
    // 259200 and a server time of 1000000000, this passes 999740790.
    _match3ResultTracker->SetEasy_Mode(int(Timestamp::GetServerTimeInSeconds()) - margin - kBeyondMargin);
  }

 private:
  Ref<MyMatch3LevelResultTracker> _match3ResultTracker;
  Ref<GameConfigManager> _gameConfigurationManager;
};
REGISTER_CHEAT(MansionTestEasyMode);

class HardModeTest final : public PanelCheat {
 public:
  static void Describe(Description<HardModeTest>& type) { type.Inject(&HardModeTest::_match3ResultTracker); }

  void ApplyCheat() override { _match3ResultTracker->SetHard_Mode(); }

 private:
  Ref<MyMatch3LevelResultTracker> _match3ResultTracker;
};
REGISTER_CHEAT(HardModeTest);

// Switches the comeback cheat on or off through three stored values, whose keys are public so that
// other code can read them.
class MansionTestComebackReward final : public PanelCheat {
 public:
  static constexpr char ComebackCheat[] = "ComebackCheat";
  static constexpr char ComebackCheatInterval[] = "ComebackCheatInterval";
  static constexpr char ComebackCheatDuration[] = "ComebackCheatDuration";

  void Prepare() override {
    constexpr int kUsualMinutes = 60;
    // The interval is a text argument, so the stored number is converted here and parsed again in
    // ApplyCheat. Unlike the interval, the duration starts at 60 each time, whatever was stored.
    SetStringArgument(*this, "Interval(Seconds)", Concat(SPrefs::GetInt(ComebackCheatInterval)));
    SetIntArgument(*this, "Duration(Min)", kUsualMinutes);
    SetBoolArgument(*this, "Active", SPrefs::GetInt(ComebackCheat) != 0);
  }

  void ApplyCheat() override {
    // Hiding comes first, so the panel closes whichever way the method ends.
    HidePanel();
    // Switching off clears only the flag. The interval stays stored, and Prepare shows it next
    // time.
    if (!GetBoolArgument(*this, "Active").value()) return SPrefs::SetInt(ComebackCheat, 0);
    // Parsed before the first write, so an exception here leaves all three stored values
    // unchanged.
    const int interval = TypedNumber<int>(GetStringArgument(*this, "Interval(Seconds)").value()).value();
    SPrefs::SetInt(ComebackCheat, 1);
    SPrefs::SetInt(ComebackCheatInterval, interval);
    // An empty duration is stored as 0.
    SPrefs::SetInt(ComebackCheatDuration, GetIntArgument(*this, "Duration(Min)").value_or(0));
  }
};
REGISTER_CHEAT(MansionTestComebackReward);
