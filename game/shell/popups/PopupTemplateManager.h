#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>

#include "game/core/services/InjectedBaseService.h"

class Template;

// Loads the templates of popups, and keeps them until the player leaves the main scene or a level.
class PopupTemplateManager final : public InjectedBaseService<PopupTemplateManager> {
 public:
  static constexpr char Path[] = "Popups/";

  // Returns null if the template doesn't exist, and remembers that as long as it keeps the loaded templates.
  std::shared_ptr<const Template> GetTemplate(std::string_view popupName);
  void LoadTemplateAsync(std::string_view popupName);
  bool IsLoadedOrLoading(std::string_view popupName) const;
  const std::shared_ptr<const Template>& GetBackgroundBlockerTemplate() const { return _blocker; }
  void ListLoadedPopups() const;

  Routine InitializeManager() override;
  void Dispose() override;

 private:
  void OnActiveSceneChanged(const std::string& previous, const std::string& next);
  void LoadMainScenePopups();

  std::map<std::string, std::shared_ptr<const Template>, std::less<>> _loadedPopups;
  std::set<std::string, std::less<>> _activeLoadings;
  std::shared_ptr<const Template> _blocker;
};

// Loads templates in advance when the scene starts. PreloadedPopupsNames has their full names, such as
// "Popups/SettingsPopup".
class PopupsPreloader final : public Component {
 public:
  static void Describe(Description<PopupsPreloader>& type);

  void OnStart() override;

 private:
  std::vector<std::string> PreloadedPopupsNames;
};
