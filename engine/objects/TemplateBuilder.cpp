#include "engine/objects/TemplateBuilder.h"

#include "engine/objects/Fault.h"
#include "engine/objects/TemplateNode.h"

TemplateBuilder::TemplateBuilder(const TemplatePlan& plan, GameObject* parent)
    : Reading(Strict), plan(plan), parent(parent) {
  objects.reserve(Count());
}

TemplateBuilder::TemplateBuilder(const TemplatePlan& plan, Scene& scene) : Reading(Strict), plan(plan), scene(&scene) {}

void TemplateBuilder::Step() {
  current = steps % Count();
  steps++ < Count() ? Create() : Fill();
  if (IsDone()) ReportFaults();
}

GameObject* TemplateBuilder::Finish() {
  while (!IsDone()) Step();
  return objects.front();
}

void TemplateBuilder::Create() {
  const TemplatePlan::Object& planned = plan.Objects()[current];
  if (scene && current == 0) return objects.push_back(nullptr);
  GameObject* const above = current == 0 ? parent : objects[planned.parent];
  GameObject& object = scene && !above ? GameObject::CreateAsleep(planned.node->name, *scene)
                                       : GameObject::CreateAsleep(planned.node->name, above);
  objects.push_back(&object);
  // The root is still asleep, so this calls no hooks yet. It only lets the object wake up together with the root.
  if (current > 0 && above) object.Wake();
  object.SetTag(planned.tag);
  if (planned.channel) object.SetChannel(*planned.channel);
  object.SetLocalPosition(planned.position);
  object.SetLocalAngles(planned.angles);
  object.SetLocalScale(planned.scale);
  object.SetActive(planned.active);
  for (const TemplatePlan::Part& part : planned.parts) {
    components.push_back(&object.Add(*part.type));
    if (!part.enabled) components.back()->SetEnabled(false);
  }
}

void TemplateBuilder::Fill() {
  // If the parent was destroyed in the meantime, the new objects count as destroyed too. "#name" would find nothing
  // there, and their components will never run.
  if (!objects[current] || !objects[current]->IsAlive()) return;
  for (const TemplatePlan::Part& part : plan.Objects()[current].parts) {
    void* const instance = dynamic_cast<void*>(components[filledComponents++]);
    Fault::Guard(part.type->name, "reading its fields", [&] {
      for (const TemplatePlan::Field& field : part.fields) {
        const Reading::Step step(*this, field.label);
        field.info->type->Read(field.info->In(instance), field.value, *this);
      }
      part.type->Changed(instance);
    });
  }
}

GameObject* TemplateBuilder::FindObject(std::string_view name, const Json::Node& at) const {
  const int index = plan.Find(name, at.File(), current);
  return index < 0 ? nullptr : objects[index];
}
