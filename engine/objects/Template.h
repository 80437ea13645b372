#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"

class TemplatePlan;
struct TemplateNode;

// A tree of objects as an author wrote it in content/templates/; TEMPLATES.md tells the format. A field of type
// TemplatePtr names one by its path.
class Template {
 public:
  static const AssetKind kAsset;
  // The kind of the files of content/scenes/.
  static const AssetKind kSceneAsset;

  // From a JSON text, for tests and tools; none when the text is broken.
  static std::shared_ptr<const Template> Parse(std::string_view name, std::string_view text);
  // A file of content/scenes/, for Scenes; none when it is missing or broken.
  static std::shared_ptr<const Template> LoadScene(std::string_view name);

  Template(std::string name, std::unique_ptr<TemplateNode> root, std::vector<std::string> installers);
  ~Template();

  // The template's "name", else that of its file.
  const std::string& Name() const { return name; }

  // A copy, called Name() + "(Clone)".
  GameObject& Spawn(GameObject* parent = nullptr) const;
  // The copy's component of that type; a template without one is a fault and gives none.
  template <class T>
  T* Spawn(GameObject* parent = nullptr) const {
    GameObject& copy = Spawn(parent);
    T* const component = copy.Get<T>();
    if (!component && copy.IsAlive()) ReportMissing(TypeName<T>());
    return component;
  }
  // No hook runs in this copy until Wake is called on it.
  GameObject& SpawnAsleep(GameObject* parent = nullptr) const;

  const TemplateNode& Root() const { return *root; }
  // What a node is depends on whether it stands below a widget, so there are two plans; each is made on first need.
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
