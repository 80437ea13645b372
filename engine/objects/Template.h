#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"

class TemplatePlan;
struct TemplateNode;

// A tree of objects that is written in a file of content/templates/; TEMPLATES.md describes the format. A component
// that creates copies of a template has a field of type TemplatePtr, which JSON fills with the template's path:
// "Popups/LivesPopup".
class Template {
 public:
  static const AssetKind kAsset;
  // The asset kind of the files in content/scenes/.
  static const AssetKind kSceneAsset;

  // Creates a template from a JSON text, for tests and tools. Returns null if the text is no valid JSON object.
  static std::shared_ptr<const Template> Parse(std::string_view name, std::string_view text);
  // Loads a file of content/scenes/; only for Scenes. Returns null if the file is missing or no valid JSON object.
  static std::shared_ptr<const Template> LoadScene(std::string_view name);

  Template(std::string name, std::unique_ptr<TemplateNode> root, std::vector<std::string> installers);
  ~Template();

  // The "name" that is written in the template, or else the name of its file.
  const std::string& Name() const { return name; }

  // Creates a copy of the template's objects, called Name() + "(Clone)", and returns its root.
  GameObject& Spawn(GameObject* parent = nullptr) const;
  // Creates a copy and returns the component of type T on its root. If there is none, reports a fault and returns null.
  template <class T>
  T* Spawn(GameObject* parent = nullptr) const {
    GameObject& copy = Spawn(parent);
    T* const component = copy.Get<T>();
    if (!component && copy.IsAlive()) ReportMissing(TypeName<T>());
    return component;
  }
  // Creates a copy that is asleep: OnCreated and all other hooks wait until you call Wake on it.
  GameObject& SpawnAsleep(GameObject* parent = nullptr) const;

  const TemplateNode& Root() const { return *root; }
  // Returns the plan for a copy that is created below a widget, or for one that isn't. They differ, because below a
  // widget all nodes are widgets too. Each plan is made on first use.
  const TemplatePlan& Plan(bool belowWidget) const;
  const std::vector<std::string>& Installers() const { return installers; }

 private:
  void ReportMissing(std::string_view type) const;

  std::string name;
  std::unique_ptr<TemplateNode> root;
  std::vector<std::string> installers;
  mutable std::unique_ptr<const TemplatePlan> plans[2];
};

using TemplatePtr = std::shared_ptr<const Template>;
