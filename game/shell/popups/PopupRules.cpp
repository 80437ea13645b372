// Checks the popups that templates open by name. Each of them must exist.

#include "engine/app/ContentCheck.h"
#include "engine/files/Assets.h"
#include "engine/json/Node.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Template.h"
#include "engine/objects/TypeInfo.h"
#include "game/shell/popups/PopupTemplateManager.h"

namespace {

constexpr std::string_view kKeys[] = {"popup", "hintPopup"};

// A popup that is a part of a scene has no template. Then `name` must be the name of a component.
bool IsPopup(const std::string& name) {
  return Assets::Exists<Template>(Concat(PopupTemplateManager::Path, name)) || TypeInfo::Find(name);
}

void CheckPopups(const Json::Node& node, Reading& faults) {
  const std::string& name = node.Text();
  // A text with "#" refers to an object, and one with "{" contains a parameter of the template. Neither is the name of
  // a popup.
  const bool isName = !name.empty() && name.find_first_of("#{") == name.npos;
  if (isName && std::ranges::count(kKeys, node.Key()) > 0 && !IsPopup(name)) {
    const std::string path = Concat(PopupTemplateManager::Path, name);
    faults.Complain(node,
                    NoSuchName(path, Assets::Paths<Template>(PopupTemplateManager::Path), PopupTemplateManager::Path));
  }
  for (const Json::Node& part : node) CheckPopups(part, faults);
}

const ContentRule kOpenedPopupsExist([](const Json::Node& file, Reading& faults) {
  if (file.File().find("/templates/") != std::string_view::npos) CheckPopups(file, faults);
});

}  // namespace
