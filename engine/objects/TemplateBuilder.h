#pragma once

#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/TemplatePlan.h"

// Creates the objects of a plan, one step at a time. They stay asleep, so no hook such as OnCreated runs yet. First it
// creates all objects with their components, then it sets the fields, because a field may refer to any of these
// objects. The plan must exist for as long as the builder.
class TemplateBuilder final : private Reading {
 public:
  TemplateBuilder(const TemplatePlan& plan, GameObject* parent);
  // Builds a scene. The plan's root isn't created: its children become the roots of the scene.
  TemplateBuilder(const TemplatePlan& plan, Scene& scene);

  bool IsDone() const { return steps == 2 * Count(); }
  float Progress() const { return float(steps) / float(2 * Count()); }
  // The last step reports all problems as faults.
  void Step();
  // Does the remaining steps. Returns the root, or null for a scene.
  GameObject* Finish();

 private:
  int Count() const { return int(plan.Objects().size()); }
  void Create();
  void Fill();

  GameObject* FindObject(std::string_view name, const Json::Node& at) const override;
  GameObject* CurrentObject() const override { return objects[current]; }
  GameObject* RootObject() const override { return objects.front(); }

  const TemplatePlan& plan;
  GameObject* parent = nullptr;
  Scene* scene = nullptr;
  std::vector<GameObject*> objects;
  std::vector<Component*> components;
  size_t filledComponents = 0;
  int steps = 0;
  int current = 0;
};
