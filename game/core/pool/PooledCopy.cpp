/*
 * Takes a snapshot of a copy's object tree and later brings the tree back to it. Remember() walks
 * the tree depth first and appends one node for each object, with its components' states.
 * Restore() first checks that everything remembered still exists, then repairs the shape of the
 * tree, and last writes values and components back. Both directions share `nodes`, whose first
 * entry is the root.
 */
#include "game/core/pool/PooledCopy.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/core/pool/GarbageBoy.h"

void PooledCopy::Remember() {
  nodes.clear();
  Remember(Object());
}

// Stores the object before it goes into the children, which gives `nodes` its order.
void PooledCopy::Remember(GameObject& object) {
  Node node{&object,
            object.Parent(),
            object.Sibling(),
            object.Name(),
            object.Tag(),
            object.Channel(),
            object.IsActive(),
            object.LocalPosition(),
            object.LocalAngles(),
            object.LocalScale(),
            {}};
  for (const auto& component : object.Components()) {
    const TypeInfo& kind = component->Type();
    // Stays null if the class has no maker or describes no fields. RestoreParts() then restores
    // just the enabled flag.
    std::unique_ptr<Tracked> fields = kind.make && !kind.fields.empty() ? kind.make() : nullptr;
    // The cast to void* yields the start of the complete object, whichever base class the pointer
    // has.
    if (fields) kind.CopyFields(dynamic_cast<void*>(fields.get()), dynamic_cast<void*>(component.get()), {});
    node.parts.push_back({component.get(), component->IsEnabled(), std::move(fields)});
  }
  nodes.push_back(std::move(node));
  for (GameObject* const child : object.Children()) Remember(*child);
}

bool PooledCopy::Restore() {
  // Comes before the flag is cleared, so a damaged copy is reported even if it wasn't used.
  if (!IsWhole()) return false;
  if (!std::exchange(isUsed, false)) return true;
  // Local position, angles and scale are relative to the parent, so the parents must be right
  // before these are written.
  RestoreTree();
  for (const Node& node : nodes) {
    GameObject& object = *node.object;
    object.SetName(node.name);
    object.SetTag(node.tag);
    object.SetChannel(node.channel);
    object.SetActive(node.active);
    object.SetLocalPosition(node.position);
    object.SetLocalAngles(node.angles);
    object.SetLocalScale(node.scale);
    RestoreParts(node);
  }
  return true;
}

bool PooledCopy::IsWhole() const {
  const auto isThere = [](const Part& part) { return part.component != nullptr; };
  return !nodes.empty() && std::ranges::all_of(nodes, [&](const Node& node) {
    return node.object && std::ranges::all_of(node.parts, isThere);
  });
}

void PooledCopy::RestoreTree() {
  // Skips the root, whose place in the scene isn't restored. IsWhole() has made sure that there is
  // a first node to skip.
  for (const Node& node : std::span(nodes).subspan(1)) {
    if (node.object->Parent() != node.parent) node.object->SetParent(node.parent, Keep::Local);
    if (node.object->Sibling() != node.sibling) node.object->SetSibling(node.sibling);
  }
  for (const Node& node : nodes) {
    for (GameObject* const child : node.object->Children()) {
      // A child without a node was added during use and has to leave the copy.
      const bool isOwn = std::ranges::any_of(nodes, [&](const Node& own) { return own.object == child; });
      if (!isOwn) GarbageBoy::DespawnThis(child);
    }
  }
}

void PooledCopy::RestoreParts(const Node& node) {
  // New components are added at the end, so the remembered ones come first.
  while (node.object->Components().size() > node.parts.size()) node.object->Components().back()->Remove();
  for (const Part& part : node.parts) {
    part.component->SetEnabled(part.enabled);
    if (!part.fields) continue;
    void* const instance = dynamic_cast<void*>(part.component.Get());
    // The reverse of the copy in Remember(): the live component is now the target.
    part.component->Type().CopyFields(instance, dynamic_cast<void*>(part.fields.get()), {});
    // Called after the copy, when the restored values are in place.
    part.component->Type().Changed(instance);
  }
}
