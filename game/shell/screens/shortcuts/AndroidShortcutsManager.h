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

// Publishes the shortcuts that the device shows after a long press on the game's icon. If the player starts the game
// with one of them, opens the popup that belongs to it.
class AndroidShortcutsManager final : public Component {
 public:
  static constexpr char Shortcut_Open_Command[] = "Shortcut_Open_Command";

  // The first instance. Later ones don't replace it.
  static inline Ref<AndroidShortcutsManager> Instance;
  static void Describe(Description<AndroidShortcutsManager>& type);
  static LaunchIntent GetIntentByScreen(std::string_view activity, ShortcutOpenCommand command);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnPause(bool paused) override;

  void AddStaticShortcuts();
  void CheckForDynamicShortcuts();
  // These two do nothing if `dynamicAndroidShortcuts` has no entry for the command.
  void AddDynamicShortcut(ShortcutOpenCommand command);
  void RemoveDynamicShortcut(ShortcutOpenCommand command);

  // Reads which shortcut has opened the game, if any. Its command is then pending.
  void CheckForUserGivenShortcutOpenCommand();
  // Opens the popup of the pending command. If no command is pending, or a popup is already open, calls
  // `actionToCallIfNoShortcuts` instead.
  void CheckForUserShortcutCommand(const Callback<>& actionToCallIfNoShortcuts, bool isClearShortcutInput);
  ShortcutOpenCommand UseShortcutOpenCommand(bool isClear);
  // These two run when the player returns to the game from the background. They drop the pending command: a shortcut
  // opens its popup only when it starts the game.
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
