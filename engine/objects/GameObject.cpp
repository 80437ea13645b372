/*
 * Keeps the object tree: the parent's list of children, or the scene's list of roots, owns an
 * object, and moving or destroying it starts by taking its pointer out of that list. Lifecycle
 * then brings the components in line and runs their hooks. New trees are built asleep and switched
 * on by Wake, which lets Copy fill in fields before OnCreated runs. World transforms are computed
 * on demand and cached until a move marks them stale.
 */
#include "engine/objects/GameObject.h"

#include <cxxabi.h>

#include <algorithm>
#include <charconv>

#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"

namespace {

constexpr int kLastChannel = 31;

int lastId = 0;

// Leaves an axis as it is where the divisor is 0: {6, 4, 1} by {2, 0, 1} gives {3, 4, 1}. So a
// parent scaled to 0 puts no infinity into the child's scale.
Vec3 Divide(Vec3 a, Vec3 b) {
  return {b.x != 0 ? a.x / b.x : a.x, b.y != 0 ? a.y / b.y : a.y, b.z != 0 ? a.z / b.z : a.z};
}

}  // namespace

GameObject::GameObject(std::string_view name) : id(++lastId), name(name) {}

GameObject::~GameObject() = default;

GameObject& GameObject::Create(std::string_view name, GameObject* parent) {
  GameObject& object = CreateAsleep(name, parent);
  object.Wake();
  return object;
}

GameObject& GameObject::CreateAsleep(std::string_view name, GameObject* parent) {
  return CreateAsleep(name, parent, parent ? *parent->scene : Scenes::Active());
}

GameObject& GameObject::CreateAsleep(std::string_view name, Scene& scene) { return CreateAsleep(name, nullptr, scene); }

GameObject& GameObject::CreateAsleep(std::string_view name, GameObject* parent, Scene& scene) {
  std::unique_ptr<GameObject> made(new GameObject(name));
  GameObject& object = *made;
  object.asleep = true;
  object.parent = parent;
  object.scene = &scene;
  if (parent) object.channel = parent->channel;
  // An object that is created below a destroyed one counts as destroyed too, and is freed together with it.
  if (parent && !parent->IsAlive()) object.EndLife();
  object.Siblings().push_back(std::move(made));
  return object;
}

void GameObject::Wake() {
  asleep = false;
  // Below a sleeping ancestor, clearing the flag is all that happens here, and the ancestor's Wake
  // does the rest. Otherwise the whole tree is injected before the first OnCreated.
  if (!IsAlive() || Lifecycle::IsAsleep(*this)) return;
  Lifecycle::Inject(*this);
  Lifecycle::MatchState(*this);
  if (parent) parent->TellChildrenChanged();
}

// Works in two passes. CopyTree first makes all twins and records them in counterparts, then the
// fields are copied, so a field can refer to an object that comes later in the tree. The copy
// sleeps until the end, so OnCreated sees the copied values.
GameObject& GameObject::Copy(GameObject* parent) {
  Counterparts counterparts;
  GameObject& copy = CopyTree(parent, counterparts);
  if (!name.ends_with("(Clone)")) copy.name += "(Clone)";
  for (const Component* const original : GetBelow<Component>(true)) {
    const auto found = counterparts.find(original);
    // Sleeping children were not copied, and a copy placed below the original turns up in this
    // search itself; neither has a twin.
    if (found == counterparts.end()) continue;
    auto& twin = static_cast<Component&>(*found->second);
    // The cast to void* gives the start of the complete object, which can differ from the address
    // of its Component base.
    void* const instance = dynamic_cast<void*>(&twin);
    original->type->CopyFields(instance, dynamic_cast<const void*>(original), counterparts);
    twin.enabled = original->enabled;
    twin.OnCopied(*original);
    original->type->Changed(instance);
  }
  copy.Wake();
  return copy;
}

GameObject& GameObject::CopyTree(GameObject* parent, Counterparts& counterparts) const {
  // Remember the children before the copy is created. It may become a child of the original, and would be copied too.
  const std::vector<GameObject*> originals = Children();
  GameObject& copy = CreateAsleep(name, parent);
  counterparts[this] = &copy;
  copy.tag = tag;
  copy.channel = channel;
  copy.active = active;
  copy.position = position;
  copy.angles = angles;
  copy.scale = scale;
  for (const auto& component : Components()) counterparts[component.get()] = &copy.Add(*component->type);
  for (const GameObject* const child : originals) {
    // This Wake runs no hooks, because the copy above is still asleep. It clears the child's own
    // flag, so that waking the root reaches it.
    if (!child->asleep) child->CopyTree(&copy, counterparts).Wake();
  }
  return copy;
}

std::string GameObject::Path() const { return parent ? Concat(parent->Path(), "/", name) : name; }

void GameObject::SetChannel(int channel) { this->channel = std::clamp(channel, 0, kLastChannel); }

Component& GameObject::Add(const TypeInfo& type) {
  return Attach(std::unique_ptr<Component>(static_cast<Component*>(type.make().release())), type);
}

Component& GameObject::Attach(std::unique_ptr<Component> made, const TypeInfo& type) {
  Component& component = *components.emplace_back(std::move(made));
  // Must be set before Lifecycle is called, which reads both. On a destroyed object the new
  // component is dead from the start and gets no hooks.
  component.object = this;
  component.type = &type;
  if (!IsAlive()) {
    component.EndLife();
  } else if (!Lifecycle::IsAsleep(*this)) {
    Lifecycle::Inject(component);
    Lifecycle::MatchState(component);
  }
  return component;
}

void GameObject::RemoveComponent(Component& component) {
  const auto place = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
  std::unique_ptr<Component> removed = std::move(*place);
  components.erase(place);
  Lifecycle::Doom(std::move(removed));
}

Tracked* GameObject::FindPart(bool (*fits)(Tracked*)) {
  if (fits(this)) return this;
  for (const auto& component : Components()) {
    if (fits(component.get())) return component.get();
  }
  return nullptr;
}

// For "rows/2/claim", finds "rows" and then searches that object for "2/claim". There is no way
// back: if a later step fails, other objects named "rows" are not tried.
GameObject* GameObject::Find(std::string_view nameOrPath) const {
  const size_t slash = nameOrPath.find('/');
  GameObject* const first = FindStep(nameOrPath.substr(0, slash));
  return first && slash != nameOrPath.npos ? first->Find(nameOrPath.substr(slash + 1)) : first;
}

GameObject* GameObject::FindStep(std::string_view step) const {
  for (const auto& child : ChildList()) {
    if (child->name == step) return child.get();
  }
  if (GameObject* const found = FindDeep(step)) return found;
  int index = -1;
  const char* const end = step.data() + step.size();
  // The number must fill the whole step: "2" is Child(2), while "2b" gives null. An empty or
  // overflowing step leaves index at -1, for which Child returns null.
  return std::from_chars(step.data(), end, index).ptr == end ? Child(index) : nullptr;
}

GameObject* GameObject::FindDeep(std::string_view name) const {
  for (const auto& child : ChildList()) {
    if (child->name == name) return child.get();
    if (GameObject* const found = child->FindDeep(name)) return found;
  }
  return nullptr;
}

std::vector<GameObject*> GameObject::Children() const {
  std::vector<GameObject*> list;
  list.reserve(children.size());
  for (const auto& child : ChildList()) list.push_back(child.get());
  return list;
}

GameObject* GameObject::Child(int index) const {
  return index >= 0 && index < ChildCount() ? children[index].get() : nullptr;
}

bool GameObject::IsBelow(const GameObject& ancestor) const {
  return this == &ancestor || (parent && parent->IsBelow(ancestor));
}

std::vector<std::unique_ptr<GameObject>>& GameObject::Siblings() const {
  return parent ? parent->children : scene->roots;
}

// Leaves parent and scene as they are, so callers can still reach the former siblings. Call it on
// living objects only: for others Sibling returns 0, which would take out the wrong entry.
std::unique_ptr<GameObject> GameObject::Unlink() {
  auto& siblings = Siblings();
  const auto place = siblings.begin() + Sibling();
  std::unique_ptr<GameObject> self = std::move(*place);
  siblings.erase(place);
  return self;
}

void GameObject::SetParent(GameObject* parent, Keep keep) {
  if (!IsAlive() || parent == this->parent) return;
  if (parent && !parent->IsAlive()) return Destroy();
  if (parent && parent->IsBelow(*this)) return Fault::Report(Concat(Path(), ": cannot become its own descendant"));
  Move(parent, parent ? *parent->scene : *scene, keep);
}

void GameObject::MoveToScene(Scene& scene) {
  if (IsAlive() && (parent || &scene != this->scene)) Move(nullptr, scene, Keep::World);
}

void GameObject::KeepAcrossScenes() { MoveToScene(Scenes::Kept()); }

// The order matters: world values are read while the old parent still counts, Unlink needs the old
// parent to find the owning list, and Siblings needs the new parent and scene to find the next
// one. With Keep::World, an object at x = 10 put below an unrotated, unscaled parent at x = 4 gets
// the local x = 6.
void GameObject::Move(GameObject* parent, Scene& scene, Keep keep) {
  const Vec3 worldPosition = Position();
  const Vec3 worldAngles = Angles();
  const Vec3 worldScale = Scale();
  GameObject* const former = this->parent;
  std::unique_ptr<GameObject> self = Unlink();
  this->parent = parent;
  kept = keep;
  SetScene(&scene);
  Siblings().push_back(std::move(self));
  MarkMoved();
  if (keep == Keep::World) {
    SetPosition(worldPosition);
    SetAngles(worldAngles);
    SetScale(worldScale);
  }
  Tell(&Component::OnParentChanged, "OnParentChanged");
  if (former) former->TellChildrenChanged();
  if (parent) parent->TellChildrenChanged();
  Lifecycle::MatchState(*this);
}

void GameObject::SetScene(Scene* scene) {
  if (this->scene == scene) return;
  this->scene = scene;
  for (const auto& child : children) child->SetScene(scene);
}

int GameObject::Sibling() const {
  if (!IsAlive()) return 0;
  const auto& siblings = Siblings();
  return int(std::ranges::find(siblings, this, &std::unique_ptr<GameObject>::get) - siblings.begin());
}

void GameObject::SetSibling(int index) {
  if (!IsAlive()) return;
  std::unique_ptr<GameObject> self = Unlink();
  auto& siblings = Siblings();
  const int last = int(siblings.size());
  // Unlink has already taken the object out. With four siblings, last is 3: -1 becomes 3, the end;
  // -2 becomes 2; -9 becomes -5 and is clamped to 0.
  siblings.insert(siblings.begin() + std::clamp(index < 0 ? last + 1 + index : index, 0, last), std::move(self));
  if (parent) parent->TellChildrenChanged();
}

void GameObject::SetActive(bool active) {
  if (!IsAlive() || this->active == active) return;
  this->active = active;
  Lifecycle::MatchState(*this);
  if (parent) parent->TellChildrenChanged();
}

void GameObject::Destroy() {
  if (!IsAlive()) return;
  Lifecycle::Doom(Unlink());
  if (parent) parent->TellChildrenChanged();
}

void GameObject::DestroyNow() {
  Destroy();
  // The object is still valid, because Lifecycle owns it until it is freed later. If it had been
  // destroyed before, its pending hooks run now.
  Lifecycle::Finish(*this);
}

void GameObject::EndUse() {
  if (IsAlive()) Lifecycle::EndUse(*this);
}

void GameObject::Tell(void (Component::*hook)(), std::string_view hookName) {
  if (Lifecycle::IsAsleep(*this)) return;
  // Goes by index and asks for the list again at each step, because a hook may add components or
  // destroy the object, which makes the list empty.
  for (size_t i = 0; i < Components().size(); ++i) Lifecycle::CallHook(*components[i], hook, hookName);
}

void GameObject::TellChildrenChanged() { Tell(&Component::OnChildrenChanged, "OnChildrenChanged"); }

void GameObject::SetLocalPosition(Vec3 position) {
  this->position = position;
  MarkMoved();
}

void GameObject::SetLocalAngles(Vec3 degrees) {
  angles = degrees;
  MarkMoved();
}

void GameObject::SetLocalScale(Vec3 scale) {
  this->scale = scale;
  MarkMoved();
}

Vec3 GameObject::Angles() const { return parent ? parent->Angles() + angles : angles; }

Vec3 GameObject::Scale() const { return parent ? parent->Scale() * scale : scale; }

void GameObject::SetPosition(Vec3 position) { SetLocalPosition(parent ? parent->ToLocal(position) : position); }

void GameObject::SetAngles(Vec3 degrees) { SetLocalAngles(parent ? degrees - parent->Angles() : degrees); }

void GameObject::SetAngle(float degrees) { SetLocalAngle(parent ? degrees - parent->Angle() : degrees); }

void GameObject::SetScale(Vec3 scale) { SetLocalScale(parent ? Divide(scale, parent->Scale()) : scale); }

void GameObject::MarkMoved() {
  // If an object is marked, so is everything below it, because UpdateWorldTransform brings the
  // objects above up to date first. So the walk can stop here.
  if (moved) return;
  moved = true;
  for (const auto& child : children) child->MarkMoved();
}

void GameObject::UpdateWorldTransform() const {
  const Transform local = Transform::Of(position, angles, scale);
  world = parent ? parent->WorldTransform() * local : local;
  moved = false;
}

std::string NameOf(const Tracked* tracked) {
  if (!tracked) return "nobody";
  if (tracked == Forever()) return "the game";
  if (const auto* const object = dynamic_cast<const GameObject*>(tracked)) return object->Name();
  if (const auto* const component = dynamic_cast<const Component*>(tracked)) return component->Object().Name();
  // The demangled name is allocated with malloc, hence std::free; it is null if demangling fails.
  const std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(typeid(*tracked).name(), nullptr, nullptr, nullptr), &std::free);
  return name ? name.get() : "a service";
}
