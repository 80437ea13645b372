#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Description.h"

class LoadingAnimation;
class PopupManager;
class Routine;
class Signals;
struct SceneReadySignal;

// Switches between scenes, except at the start of the game. The loading scene's curtain closes, the scenes are
// exchanged behind it, and it opens when the new scene fires SceneReadySignal. Queued popups wait meanwhile.
class LoadingManager final : public Tracked {
 public:
  static constexpr char _defaultLoadingScene[] = "LoadingScene";
  static constexpr char kNoPreviousScene[] = "Default";

  static inline Ref<LoadingManager> Instance;
  static void Describe(Description<LoadingManager>& type);

  explicit LoadingManager(Signals& signalBus);

  // Does nothing while another switch is running.
  void Load(std::string_view sceneToLoad, std::string_view loadingScene = {});
  void LoadMainScene();
  void LoadMatch3Scene();
  void LoadMinigameScene();
  // True from the call of Load until the curtain has opened.
  bool IsLoading() const { return _loading; }

  void SetLoadingAnimation(LoadingAnimation* loadingAnimation);
  void OpenCurtain(const SceneReadySignal& signal);

  // These two add or remove a method that runs at the end of every switch, when the new scene is active. Adding it
  // twice has no effect. It is removed automatically when `owner` is deleted.
  template <class O>
  static void AddOnSceneChangeActions(O* owner, void (O::*method)()) {
    AddAction({Owner(owner), MethodId(method), {owner, method}});
  }
  template <class O>
  static void RemoveOnSceneChangeActions(O* owner, void (O::*method)()) {
    RemoveAction(Owner(owner), MethodId(method));
  }
  static void RaiseOnSceneActions();

  void WaitAndCall(float waitTime, Callback<> actionToCall);
  static void Log(std::string_view str);

  // The scene that was active when the last switch began.
  std::string PreviousScene = kNoPreviousScene;
  // Called once, when the curtain has opened the next time.
  Callback<> OnLoadingCurtianOpenAction;

 private:
  struct SceneChangeAction {
    bool Is(Owner other, const std::string& id) const { return call && owner == other && method == id; }

    Owner owner;
    std::string method;
    Callback<> call;
  };

  template <class Method>
  static std::string MethodId(Method method) {
    return {reinterpret_cast<const char*>(&method), sizeof method};
  }
  static void AddAction(SceneChangeAction action);
  static void RemoveAction(Owner owner, const std::string& method);

  Routine Switch(std::string currentScene, std::string sceneToLoad);
  void LeaveLevel(std::string_view sceneToLoad);
  void OnCurtainOpened();

  static std::vector<SceneChangeAction> onSceneActions;

  Ref<Signals> _signalBus;
  Ref<PopupManager> _popupManager;
  std::string _loadingScene;
  bool _loading = false;
  Ref<LoadingAnimation> _loadingAnimation;
};
