#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/shell/screens/shortcuts/AndroidShortcutsData.h"

class BaseAndroidDynamicShortcutHandler;
class PopupManager;
class Signals;
struct LaunchIntent;

// Publishes the entries that a long press on the game's icon shows, and after a cold start from one opens its popup.
class AndroidShortcutsManager final : public Component {
 public:
  static constexpr char Shortcut_Open_Command[] = "Shortcut_Open_Command";

  // The first one made.
  static inline Ref<AndroidShortcutsManager> Instance;
  static void Describe(Description<AndroidShortcutsManager>& type);
  static LaunchIntent GetIntentByScreen(std::string_view activity, ShortcutOpenCommand command);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnPause(bool paused) override;

  void AddStaticShortcuts();
  void CheckForDynamicShortcuts();
  // A command without a dynamic entry changes nothing.
  void AddDynamicShortcut(ShortcutOpenCommand command);
  void RemoveDynamicShortcut(ShortcutOpenCommand command);

  // Takes the command out of the intent that launched the game; it is then pending.
  void CheckForUserGivenShortcutOpenCommand();
  // Opens the pending command's popup. Without a command, or while a popup is open, it calls the action instead.
  void CheckForUserShortcutCommand(const Callback<>& actionToCallIfNoShortcuts, bool isClearShortcutInput);
  ShortcutOpenCommand UseShortcutOpenCommand(bool isClear);
  // No command is pending after this check, nor after OnCheckForNotifications.
  void CheckForUserShortcutInputCommandWhileAppInBackground(bool isClearShortcutInput);
  void OnCheckForNotifications();

 private:
  void TranslateShortcuts();
  void OnMainSceneLoaded();
  void OnCutsceneSignal(bool isStarted);
  const AndroidShortcutsData* DynamicEntry(ShortcutOpenCommand command) const;

  Ref<PopupManager> _popupManager;
  Ref<Signals> _signalBus;
  std::vector<AndroidShortcutsData> staticAndroidShortcuts;
  std::vector<AndroidShortcutsData> dynamicAndroidShortcuts;
  bool isCheckForDynamicShortcutsOnStart = false;
  std::vector<Ref<BaseAndroidDynamicShortcutHandler>> androidDynamicShortcutsHandler;
  ShortcutOpenCommand userSelectedShortcutOpenCommand = ShortcutOpenCommand::NONE;
};
