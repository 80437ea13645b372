// Cheats that concern the engine and the process.

#include <cstdlib>

#include "engine/bundles/Bundles.h"
#include "engine/device/Hardware.h"
#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "game/core/app/SceneNames.h"
#include "game/devtools/aids/SceneOperations.h"
#include "game/devtools/cheats/FrameRateMonitor.h"
#include "game/devtools/cheats/PanelCheat.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/loading/QuitHelper.h"
#include "game/startup/screen/SafeAreaManager.h"

using namespace MansionTestArgumentHelper;

class TimeScaleTest final : public CheatBase {
  void Prepare() override {
    constexpr std::pair<const char*, float> kScales[] = {{"x1/2", 0.5f}, {"x1", 1}, {"x2", 2}, {"x4", 4}, {"x8", 8}};
    // Copies the number into the callback, as the loop variables are gone when the button is
    // pressed.
    for (const auto& [label, scale] : kScales) SetButtonArgument(*this, label, [to = scale] { Clock::SetScale(to); });
  }
  // Does nothing, because the speed changes only through the buttons.
  void ApplyCheat() override {}
};
REGISTER_CHEAT(TimeScaleTest);

class MansionTestGC_Collect final : public CheatBase {
  void Prepare() override {
    // The game has no garbage collection. Returning free memory to the system comes closest.
    SetButtonArgument(*this, "GC Collect", Hardware::ReturnFreeMemory);
    SetButtonArgument(*this, "Unload Unused Assets", Assets::FreeUnused);
    SetButtonArgument(*this, "Clear Cache", Bundles::ClearAll);
    SetButtonArgument(*this, "Increase RewardedAd Retry Count", [] {
      // The provider may not exist, in which case the button has no effect.
      if (AdsProvider::Instance) AdsProvider::Instance->IncrementRewardedAdCount();
    });
    SetButtonArgument(*this, "Increase intertitial Retry Count", [] {
      if (AdsProvider::Instance) AdsProvider::Instance->IncrementIntertitialAdCount();
    });
    // Ends the process at once: no destructors run and no exit handlers are called.
    SetButtonArgument(*this, "Crash", [] { std::abort(); });
  }
  // The order matters: assets are freed first, so that the memory they held can be part of what
  // goes back to the system.
  void ApplyCheat() override {
    Assets::FreeUnused();
    Hardware::ReturnFreeMemory();
  }
};
REGISTER_CHEAT(MansionTestGC_Collect);

// Offers two kinds of failure. The button throws a C++ exception, which callers further up could
// still catch, while applying the cheat aborts the process, which no catch block can stop.
class MansionTestCrash final : public CheatBase {
  void Prepare() override {
    SetButtonArgument(*this, "InGame Exception", [] { throw std::runtime_error("Test Exception"); });
  }
  void ApplyCheat() override { std::abort(); }
};
REGISTER_CHEAT(MansionTestCrash);

class RestartTest final : public PanelCheat {
  void ApplyCheat() override { QuitHelper::RestartGame("CheatRestart"); }
};
REGISTER_CHEAT(RestartTest);

// Calls any test operation that has no button. See SceneOperations.
class OperationTest final : public CheatBase {
  void Prepare() override {
    SetStringArgument(*this, "Operation", operation);
    SetStringArgument(*this, "Fields", fields);
  }
  void ApplyCheat() override {
    // Both texts are kept in the object, so the next Prepare offers them again for another run or
    // a small change.
    operation = GetStringArgument(*this, "Operation").value();
    fields = GetStringArgument(*this, "Fields").value();
    const std::string problem = SceneOperations::Run(operation, fields);
    // An empty result from Run means success, and then the toast names the operation. Otherwise it
    // shows the problem.
    ToastMessageController::Show(problem.empty() ? operation : problem, false);
  }

  std::string operation = "TeamTournamentController.Tst_AddScore";
  std::string fields;
};
REGISTER_CHEAT(OperationTest);

class SafeAreaTest final : public CheatBase {
 public:
  // The manager is optional, so both methods below check for it. Without it there is no switch and
  // applying does nothing.
  static void Describe(Description<SafeAreaTest>& type) { type.InjectOptional(&SafeAreaTest::_safeAreaManager); }

  void Prepare() override {
    if (_safeAreaManager) SetBoolArgument(*this, "BlackBar", _safeAreaManager->HasBlackBar);
  }

  void ApplyCheat() override {
    if (!_safeAreaManager) return;
    // On a device without a notch the switch has no say: even when it is ticked, the result is
    // false and the bars are disabled.
    const bool isWanted = _safeAreaManager->HasNotch && GetBoolArgument(*this, "BlackBar").value();
    isWanted ? _safeAreaManager->EnableBlackBars() : _safeAreaManager->DisableBlackBars();
  }

 private:
  Ref<SafeAreaManager> _safeAreaManager;
};
REGISTER_CHEAT(SafeAreaTest);

class SoundsTest final : public PanelCheat {
  void ApplyCheat() override {}
};
REGISTER_CHEAT(SoundsTest);

// Shows or hides the frame rate.
class GraphicChangeTest final : public CheatBase {
 public:
  void Prepare() override {
    // Spawns the overlay once and reuses it later. A new overlay takes the remembered state, which
    // is hidden at first.
    if (!monitor) {
      GameObject& overlay = *GameObject::Spawn("devtools/frame-rate");
      overlay.KeepAcrossScenes();
      monitor = overlay.Get<FrameRateMonitor>();
      overlay.SetActive(_isEnabled);
    }
    SetBoolArgument(*this, "Enabled", _isEnabled);
  }

  void ApplyCheat() override {
    // Stops when nothing changes. Otherwise the toggle below would flip the state against the
    // developer's choice.
    if (GetBoolArgument(*this, "Enabled").value() == _isEnabled) return;
    _isEnabled = !_isEnabled;
    monitor->Object().SetActive(_isEnabled);
    if (!_isEnabled) return Scenes::OnActiveChanged.RemoveAll(this);
    // Called by hand, because the change to the current scene is already over. Without this, the
    // thresholds would not fit until the next scene change.
    OnActiveSceneChanged({}, Scenes::Active().Name());
    Scenes::OnActiveChanged.Add(this, &GraphicChangeTest::OnActiveSceneChanged);
  }

  // Sets what counts as a good frame rate: 60 in the match scene, but 30 in the main scene. Any
  // other scene keeps the thresholds set before.
  void OnActiveSceneChanged(const std::string& /*previous*/, const std::string& next) {
    if (!monitor) return;
    if (next == "Match3Scene") monitor->thresholds = {.good = 60, .caution = 45};
    if (next == "MainScene") monitor->thresholds = {.good = 30, .caution = 25};
  }

 private:
  bool _isEnabled = false;
  Ref<FrameRateMonitor> monitor;
};
REGISTER_CHEAT(GraphicChangeTest);
