/*
 * Turns configured entries into shortcuts on the device, and leads the player from the shortcut
 * that started the game to its popup. The start publishes the static entries and reads the opening
 * shortcut into `userSelectedShortcutOpenCommand`. That command waits there until the main scene
 * has loaded or a cutscene has ended, and is then used once. Handlers add and remove dynamic
 * entries through `Instance`, naming them by command.
 */
#include "game/shell/screens/shortcuts/AndroidShortcutsManager.h"

#include "engine/device/System.h"
#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/ui/Terms.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/DBKeys.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/LevelPlayPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/shortcuts/AndroidShortcutsData.h"
#include "game/shell/screens/shortcuts/BaseAndroidDynamicShortcutHandler.h"

REGISTER(AndroidShortcutsManager);

namespace {

constexpr char kMainActivity[] = "GameActivity";
// Android's single-top flag: if the activity is already on top of its task, it receives the intent
// and no second copy of it starts.
constexpr int kSingleTopFlag = 0x20000000;

// PLAY_LEVEL has no row because its popup is opened through LevelPlayPort.
constexpr std::pair<ShortcutOpenCommand, std::string_view> kPopups[] = {
    {ShortcutOpenCommand::DAILY_OFFER, "StarterPacksPanel"},
    {ShortcutOpenCommand::BUGS, "SupportPopup"},
};

bool HasShortcuts() { return Device::Current().platform == Platform::Android; }

// The texts are resolved at this moment, so a published shortcut keeps the language it was
// published in until TranslateShortcuts publishes it again.
void Publish(const AndroidShortcutsData& entry) {
  if (!HasShortcuts()) return;
  System::Current().AddShortcut({entry.shortcutID, Terms::Resolve(entry.shortcutDisplayName),
                                 Terms::Resolve(entry.shortcutInformation), entry.shortcutIconName, entry.priority,
                                 AndroidShortcutsManager::GetIntentByScreen(kMainActivity, entry.shortcutOpenCommand)});
}

}  // namespace

void AndroidShortcutsManager::Describe(Description<AndroidShortcutsManager>& type) {
  type.Inject(&AndroidShortcutsManager::_popupManager)
      .Inject(&AndroidShortcutsManager::_signalBus)
      .Field("staticAndroidShortcuts", &AndroidShortcutsManager::staticAndroidShortcuts)
      .Field("dynamicAndroidShortcuts", &AndroidShortcutsManager::dynamicAndroidShortcuts)
      .Field("isCheckForDynamicShortcutsOnStart", &AndroidShortcutsManager::isCheckForDynamicShortcutsOnStart)
      .Field("androidDynamicShortcutsHandler", &AndroidShortcutsManager::androidDynamicShortcutsHandler);
}

// The command travels as a number in the intent's extras. CheckForUserGivenShortcutOpenCommand
// casts it back, so both must use the same key.
LaunchIntent AndroidShortcutsManager::GetIntentByScreen(std::string_view activity, ShortcutOpenCommand command) {
  return {"android.intent.action.VIEW", std::string(activity), kSingleTopFlag, {{Shortcut_Open_Command, int(command)}}};
}

void AndroidShortcutsManager::OnCreated() {
  if (!Instance) Instance = this;
}

void AndroidShortcutsManager::OnEnabled() {
  _signalBus->SubscribeWhileEnabled<MainSceneLoaderCompleteSignal>(this, &AndroidShortcutsManager::OnMainSceneLoaded);
}

void AndroidShortcutsManager::OnStart() {
  CutscenePort::Get().ListenToCutscenes({this, &AndroidShortcutsManager::OnCutsceneSignal});
  AddStaticShortcuts();
  // Must come before the dynamic check: a handler may remove the very shortcut that opened the
  // game, and its command is looked up among the published shortcuts.
  CheckForUserGivenShortcutOpenCommand();
  if (isCheckForDynamicShortcutsOnStart) CheckForDynamicShortcuts();
  Terms::OnChanged.Add(this, &AndroidShortcutsManager::TranslateShortcuts);
}

// Acts only on the return to the game. Both paths end with no pending command; the one for the
// main scene also makes the system forget the opening shortcut.
void AndroidShortcutsManager::OnPause(bool paused) {
  if (paused) return;
  if (Scenes::Active().Name() == DBKeys::MAIN_SCENE) return OnCheckForNotifications();
  CheckForUserShortcutInputCommandWhileAppInBackground(true);
}

void AndroidShortcutsManager::AddStaticShortcuts() {
  for (const AndroidShortcutsData& entry : staticAndroidShortcuts) Publish(entry);
}

// Starts from what is published on the device and not from the two lists. A dynamic entry that is
// currently removed therefore doesn't come back just because the language has changed.
void AndroidShortcutsManager::TranslateShortcuts() {
  for (const Shortcut& published : System::Current().Shortcuts()) {
    for (const auto* const entries : {&staticAndroidShortcuts, &dynamicAndroidShortcuts}) {
      const auto entry = std::ranges::find(*entries, published.id, &AndroidShortcutsData::shortcutID);
      if (entry != entries->end()) Publish(*entry);
    }
  }
}

void AndroidShortcutsManager::CheckForDynamicShortcuts() {
  for (const Ref<BaseAndroidDynamicShortcutHandler>& handler : androidDynamicShortcutsHandler)
    handler->CheckForShortcutAdditionOrRemove();
}

void AndroidShortcutsManager::AddDynamicShortcut(ShortcutOpenCommand command) {
  if (const AndroidShortcutsData* const entry = DynamicEntry(command)) Publish(*entry);
}

void AndroidShortcutsManager::RemoveDynamicShortcut(ShortcutOpenCommand command) {
  const AndroidShortcutsData* const entry = DynamicEntry(command);
  if (entry && HasShortcuts()) System::Current().RemoveShortcut(entry->shortcutID);
}

// Finds the first entry with the command, so a second entry with the same command is never
// reached. The pointer leads into the vector and is valid only as long as the vector doesn't
// change.
const AndroidShortcutsData* AndroidShortcutsManager::DynamicEntry(ShortcutOpenCommand command) const {
  const auto entry = std::ranges::find(dynamicAndroidShortcuts, command, &AndroidShortcutsData::shortcutOpenCommand);
  return entry == dynamicAndroidShortcuts.end() ? nullptr : &*entry;
}

void AndroidShortcutsManager::CheckForUserGivenShortcutOpenCommand() {
  if (!HasShortcuts()) return;
  System& system = System::Current();
  // Reset first, so that a start without a shortcut leaves nothing pending from an earlier read.
  userSelectedShortcutOpenCommand = ShortcutOpenCommand::NONE;
  for (Shortcut& shortcut : system.Shortcuts()) {
    if (shortcut.id != system.OpenedByShortcut()) continue;
    userSelectedShortcutOpenCommand = ShortcutOpenCommand(shortcut.intent.extras[Shortcut_Open_Command]);
  }
  // Without this, the next read would find the same shortcut again and make its command pending a
  // second time.
  system.ForgetOpeningShortcut();
}

void AndroidShortcutsManager::CheckForUserShortcutCommand(const Callback<>& actionToCallIfNoShortcuts,
                                                          bool isClearShortcutInput) {
  // The command is taken before the check for open popups. With `isClearShortcutInput` set, it is
  // gone even if an open popup keeps it from being carried out.
  const ShortcutOpenCommand pending = UseShortcutOpenCommand(isClearShortcutInput);
  if (pending == ShortcutOpenCommand::NONE || _popupManager->IsAnyPopupOpen()) return actionToCallIfNoShortcuts();
  if (pending == ShortcutOpenCommand::PLAY_LEVEL) return LevelPlayPort::Get().ShowLevelEnterPopup();
  for (const auto& [command, popup] : kPopups) {
    if (command == pending) _popupManager->Show(popup);
  }
}

// With `isClear` false this only looks at the command, which stays pending for the next caller.
ShortcutOpenCommand AndroidShortcutsManager::UseShortcutOpenCommand(bool isClear) {
  const ShortcutOpenCommand pending = userSelectedShortcutOpenCommand;
  if (isClear) userSelectedShortcutOpenCommand = ShortcutOpenCommand::NONE;
  return pending;
}

void AndroidShortcutsManager::CheckForUserShortcutInputCommandWhileAppInBackground(bool /*isClearShortcutInput*/) {
  UseShortcutOpenCommand(true);
}

void AndroidShortcutsManager::OnCheckForNotifications() {
  CheckForUserGivenShortcutOpenCommand();
  UseShortcutOpenCommand(true);
}

// During a cutscene the command stays pending, and OnCutsceneSignal uses it when the cutscene
// ends. Whichever of the two comes first clears it, so later cutscenes find NONE and open nothing.
void AndroidShortcutsManager::OnMainSceneLoaded() {
  if (!CutscenePort::Get().IsAnyCutsceneRunning()) CheckForUserShortcutCommand({}, true);
}

void AndroidShortcutsManager::OnCutsceneSignal(bool isStarted) {
  if (!isStarted && IsRunning()) CheckForUserShortcutCommand({}, true);
}
