#pragma once

#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/TemplatePlan.h"

// Turns a plan into objects that are asleep, one step at a time: first all objects with their components, then the
// fields, so that a field may name any of them. The plan must outlive the builder.
class TemplateBuilder final : private Reading {
 public:
  TemplateBuilder(const TemplatePlan& plan, GameObject* parent);
  // The children of the plan's root become roots of the scene.
  TemplateBuilder(const TemplatePlan& plan, Scene& scene);

  bool IsDone() const { return steps == 2 * Count(); }
  float Progress() const { return float(steps) / float(2 * Count()); }
  // The last step reports all that was wrong.
  void Step();
  // Does the remaining steps. Gives the root, or null for a scene.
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
