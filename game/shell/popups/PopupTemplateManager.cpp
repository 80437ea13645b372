/*
 * Keeps popup templates in a map by name, which GetTemplate fills at once and LoadTemplateAsync
 * fills later. Leaving the main scene or a level empties the map, and entering the main scene
 * requests its two popups again. The blocker's template is held outside the map, so it survives
 * these changes.
 */
#include "game/shell/popups/PopupTemplateManager.h"

#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/time/Promise.h"
#include "game/core/globals/GlobalVariable.h"

REGISTER(PopupTemplateManager);
REGISTER(PopupsPreloader);

TemplatePtr PopupTemplateManager::GetTemplate(std::string_view popupName) {
  if (const auto cached = _loadedPopups.find(popupName); cached != _loadedPopups.end()) return cached->second;
  // Doesn't wait for a background load of the same name. When that one ends, its result replaces
  // this entry, and callers that hold the earlier pointer keep their template alive.
  return _loadedPopups[std::string(popupName)] = Assets::Load<Template>(Concat(Path, popupName));
}

void PopupTemplateManager::LoadTemplateAsync(std::string_view popupName) {
  if (IsLoadedOrLoading(popupName)) return;
  // The callback runs after this call, when the text behind popupName may be gone, so it needs its
  // own copy.
  const std::string name(popupName);
  // Until the callback erases the name, further requests for it return early and start no second
  // load.
  _activeLoadings.insert(name);
  Assets::LoadLater<Template>(Path + name).Then(this, [this, name](const TemplatePtr& loaded) {
    _activeLoadings.erase(name);
    _loadedPopups[name] = loaded;
  });
}

bool PopupTemplateManager::IsLoadedOrLoading(std::string_view popupName) const {
  return _loadedPopups.contains(popupName) || _activeLoadings.contains(popupName);
}

void PopupTemplateManager::ListLoadedPopups() const {
  std::string text = "Loaded popups:";
  for (const auto& [name, loaded] : _loadedPopups) text += "\n" + name;
  Log::Info(text);
}

Routine PopupTemplateManager::InitializeManager() {
  _blocker = Assets::Load<Template>(Concat(Path, "BackgroundBlocker"));
  LoadMainScenePopups();
  Scenes::OnActiveChanged.Add(this, &PopupTemplateManager::OnActiveSceneChanged);
  SetManagerReady();
  co_return;
}

void PopupTemplateManager::Dispose() { Scenes::OnActiveChanged.RemoveAll(this); }

void PopupTemplateManager::OnActiveSceneChanged(const std::string& previous, const std::string& next) {
  // Must come before the new requests. In the other order LoadTemplateAsync would find the old
  // entries and skip them, and then they would be cleared.
  if (previous == GlobalVariable::mainScene || previous == GlobalVariable::match3Scene) _loadedPopups.clear();
  if (next == GlobalVariable::mainScene) LoadMainScenePopups();
}

void PopupTemplateManager::LoadMainScenePopups() {
  LoadTemplateAsync("LevelEnterPopup");
  LoadTemplateAsync("TasksPopup");
}

void PopupsPreloader::Describe(Description<PopupsPreloader>& type) {
  type.Field("PreloadedPopupsNames", &PopupsPreloader::PreloadedPopupsNames);
}

void PopupsPreloader::OnStart() {
  // These names already contain the folder, so Path isn't added. The manager's map isn't filled
  // here.
  for (const std::string& path : PreloadedPopupsNames) Assets::LoadLater<Template>(path);
}
