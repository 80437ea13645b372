/*
 * Turns the bindings that installers add into services and puts these into the members of other
 * objects. A request runs from Fill or Get through Resolve to FindBinding, which picks a binding,
 * then to InstanceOf, which returns the stored instance or has Create make one. A scene's
 * container passes requests it has no binding for to the container of the process. Containers are
 * kept in one shared State; Finish moves a container to `ended`, where it waits until FreeEnded
 * deletes it.
 */
#include "engine/inject/Container.h"

#include <cxxabi.h>

#include <algorithm>

#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/run/App.h"

namespace {

using Source = Binding::Source;

struct State {
  std::unique_ptr<Container> process;
  std::vector<std::unique_ptr<Container>> ofScenes;
  // Containers that have ended. Objects may still use their services in OnDestroyed, so they are deleted later, by
  // FreeEnded.
  std::vector<std::unique_ptr<Container>> ended;
  // The scene that was active when Restart was called. Its objects still use the old services, which therefore stay in
  // `ended` until another scene has replaced it.
  Ref<Scene> sceneOfRestart;
  bool appEnds = false;
};

PerApp<State> state;

// Returns whether `type` is `base` or derives from it. C++ has no function for this, so it reads the type records of
// the platform's ABI.
bool DerivesFrom(const std::type_info& type, const std::type_info& base) {
  if (type == base) return true;
  // The ABI has one kind of record for a class with a single plain base and another for other
  // inheritance. A class without bases matches neither, which ends the search with false.
  if (const auto* const single = dynamic_cast<const abi::__si_class_type_info*>(&type)) {
    return DerivesFrom(*single->__base_type, base);
  }
  const auto* const several = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
  return several && std::any_of(several->__base_info, several->__base_info + several->__base_count,
                                [&](const auto& parent) { return DerivesFrom(*parent.__base_type, base); });
}

bool Serves(const Binding& binding, const std::type_info& contract) {
  return *binding.contract == contract || (binding.asInterfaces && DerivesFrom(*binding.type->id, contract));
}

// If several bindings fit, the one with the highest rank is used: first those with Into, then those that were bound as
// exactly this type.
int RankOf(const Binding& binding, const std::type_info& contract) {
  // Gives 3 for Into with the exact type, 2 for Into through an interface, 1 for the exact type
  // alone and 0 for an interface alone.
  return (binding.into ? 2 : 0) + (*binding.contract == contract ? 1 : 0);
}

// EachTime and alias bindings store no instance, and a value is no service. Initialize skips them,
// so an alias doesn't initialize its target a second time.
bool HasOneInstanceOfItsOwn(const Binding& binding) {
  return !binding.eachTime && binding.source != Source::Alias && binding.source != Source::Value;
}

std::string Describe(std::string_view contract, std::string_view id) {
  return id.empty() || id == contract ? std::string(contract) : Concat(contract, " \"", id, "\"");
}

Tracked* Refuse(const Binding& binding, std::string_view why) {
  Fault::Report(Concat("the binding of ", Describe(binding.contractName, binding.id), ": ", why));
  return nullptr;
}

Component* FindBelow(const GameObject& tree, const Binding& binding) {
  const std::vector<Component*> components = tree.GetBelow<Component>(true);
  const auto found = std::ranges::find_if(components, binding.fits);
  return found == components.end() ? nullptr : *found;
}

}  // namespace

// `ofProcess` is fixed here because `scene` is a Ref that can become null later, which must not
// turn a scene's container into that of the process.
Container::Container(Scene* scene) : scene(scene), ofProcess(scene == nullptr), signals(scene) {}

// Deletes in reverse order of adoption, while `signals` and `bindings` still exist. A vector's own
// destructor promises no order.
Container::~Container() {
  while (!owned.empty()) owned.pop_back();
}

Container& Container::Process() {
  if (state->process) return *state->process;
  // Stored before Start runs, so that an installer or service that calls Process() gets this
  // container instead of starting another.
  Container& container = *(state->process = std::make_unique<Container>(nullptr));
  const App* const app = App::Current();
  if (app && !state->appEnds && !app->GetSetup().installer.empty()) {
    container.Start({app->GetSetup().installer});
    container.Initialize();
  }
  return container;
}

Container& Container::Of(const Scene* scene) {
  for (const auto& container : state->ofScenes) {
    if (scene && container->scene == scene) return *container;
  }
  return Process();
}

Container& Container::Open(Scene& scene, const std::vector<std::string>& installers) {
  // Parent() reads the process's container without creating it, so it must exist before this
  // scene's services are looked up.
  Process();
  Container& container = *state->ofScenes.emplace_back(std::make_unique<Container>(&scene));
  container.Start(installers);
  return container;
}

void Container::Start(const std::vector<std::string>& installers) {
  for (const std::string& name : installers) RunInstaller(name);
  ReportDoubles();
  // Loop by index, here and in the functions below, because creating a service may add bindings.
  for (size_t i = 0; i < bindings.size(); ++i) {
    if (bindings[i].atStart) InstanceOf(bindings[i], this);
  }
}

void Container::RunInstaller(std::string_view name) {
  const TypeInfo* const type = TypeInfo::Find(name);
  const std::unique_ptr<Tracked> made = type && type->make ? type->make() : nullptr;
  auto* const installer = dynamic_cast<Installer*>(made.get());
  if (!installer) return Fault::Report(Concat("\"", name, "\" is no registered Installer"));
  Fault::Guard(name, "Install", [&] { installer->Install(*this); });
}

// Bindings are doubles if type, id and Into agree; one with Into and one without may stand side by
// side. Doubles are reported but stay in the list, and FindBinding uses the earlier one.
void Container::ReportDoubles() const {
  for (auto second = bindings.begin(); second != bindings.end(); ++second) {
    const bool isDouble = std::any_of(bindings.begin(), second, [&](const Binding& first) {
      const bool sameAsker = first.into && second->into ? *first.into == *second->into : first.into == second->into;
      return *first.contract == *second->contract && first.id == second->id && sameAsker;
    });
    if (isDouble) Refuse(*second, "it is bound twice");
  }
}

void Container::Initialize() {
  // Also creates services that nobody has needed yet, so that their Initialize runs. Checking
  // `ending` stops the loop if an Initialize restarts the containers.
  for (size_t i = 0; i < bindings.size() && !ending; ++i) {
    Binding& binding = bindings[i];
    if (!binding.initialize || !HasOneInstanceOfItsOwn(binding)) continue;
    Tracked* const service = InstanceOf(binding, this);
    if (service) Fault::Guard(binding.type->name, "Initialize", [&] { binding.initialize(*service); });
  }
}

void Container::Restart() {
  state->sceneOfRestart = state->appEnds ? nullptr : &Scenes::Active();
  std::vector<Ref<Container>> all;
  // Copies the list because Finish removes containers from it. The newest scene goes first and the
  // process last, since scenes may use the process's services.
  for (const auto& container : state->ofScenes) all.insert(all.begin(), container.get());
  all.emplace_back(state->process.get());
  for (Container* const container : all) {
    if (container) container->Finish();
  }
}

void Container::End(const Scene& scene) {
  if (&scene == &Scenes::Kept()) {
    // Must be set before Restart, which then leaves `sceneOfRestart` null, so that FreeEnded
    // doesn't wait for a scene to go.
    state->appEnds = true;
    return Restart();
  }
  const auto found = std::ranges::find_if(state->ofScenes, [&](const auto& other) { return other->scene == &scene; });
  if (found != state->ofScenes.end()) (*found)->Finish();
}

void Container::Finish() {
  // Set before the Dispose calls: InstanceOf then creates nothing more, and a nested Finish, as
  // when a Dispose calls Restart, returns at once.
  if (std::exchange(ending, true)) return;
  for (size_t i = bindings.size(); i-- > 0;) {
    const Binding& binding = bindings[i];
    if (!binding.dispose || !binding.instance) continue;
    Fault::Guard(binding.type->name, "Dispose", [&] { binding.dispose(*binding.instance); });
  }
  // Destroys the game objects of the process's services. Those of a scene are destroyed together with the scene.
  for (size_t i = objects.size(); ofProcess && i-- > 0;) {
    if (objects[i]) objects[i]->DestroyNow();
  }
  if (ofProcess) return state->ended.push_back(std::move(state->process));
  const auto place = std::ranges::find(state->ofScenes, this, &std::unique_ptr<Container>::get);
  // Moved out before the erase, which would otherwise delete this container while its method still
  // runs.
  state->ended.push_back(std::move(*place));
  state->ofScenes.erase(place);
}

void Container::FreeEnded() {
  State* const known = state.IfMade();
  if (!known) return;
  if (!known->sceneOfRestart) {
    // Takes the list out first, so that a container that ends during these deletions goes into a
    // new list and not the one being walked.
    for (auto& container : std::exchange(known->ended, {})) container.reset();
  }
  if (known->process) known->process->FreeOrphans();
  for (size_t i = 0; i < known->ofScenes.size(); ++i) known->ofScenes[i]->FreeOrphans();
}

// The Handle becomes null when the owner is deleted. Shared services are owned by the container
// itself and stay. A service owned by another orphan may go in a later call.
void Container::FreeOrphans() {
  std::erase_if(owned, [](const Owned& entry) { return !entry.owner; });
}

Binding& Container::AddBinding(const std::type_info& contract, std::string_view contractName, std::string_view id) {
  // A deque doesn't move its elements when one is added at the end. Binder's reference, the view
  // of `binding.id` and the references held while services are made rely on that.
  Binding& binding = bindings.emplace_back();
  binding.contract = &contract;
  binding.id = id;
  // A value's name is also its id. Use the copy in `binding.id`, because the caller's text may not live long enough.
  binding.contractName = contractName == id ? std::string_view(binding.id) : contractName;
  return binding;
}

Container* Container::Parent() const { return ofProcess ? nullptr : state->process.get(); }

// Ids must be equal, so asking without an id doesn't find a binding that has one. If Cat and Dog
// are bound AsInterfaces and Pet is asked for, both rank 0: the earlier, Cat, is returned and Dog
// is reported. A binding of Pet itself ranks 1, wins and clears the rival.
Binding* Container::FindBinding(const std::type_info& contract, std::string_view id, const TypeInfo* asker) {
  Binding* best = nullptr;
  const Binding* rival = nullptr;
  for (Binding& binding : bindings) {
    if (binding.id != id || !Serves(binding, contract)) continue;
    if (binding.into && !(asker && DerivesFrom(*asker->id, *binding.into))) continue;
    if (!best || RankOf(binding, contract) > RankOf(*best, contract)) {
      best = &binding;
      rival = nullptr;
    } else if (RankOf(binding, contract) == RankOf(*best, contract) && *binding.contract != contract) {
      rival = &binding;
    }
  }
  if (rival) Refuse(*rival, Concat("one of its interfaces is asked for, which ", best->contractName, " has too"));
  return best;
}

Tracked* Container::Resolve(const std::type_info& contract, std::string_view id, const TypeInfo* asker,
                            const Tracked* owner) {
  if (contract == typeid(Container)) return this;
  if (contract == typeid(Signals)) return &signals;
  // The first container with a fitting binding decides. If its service can't be made, the parent
  // isn't asked.
  if (Binding* const binding = FindBinding(contract, id, asker)) return InstanceOf(*binding, owner);
  return Parent() ? Parent()->Resolve(contract, id, asker, owner) : nullptr;
}

// Looks at neither id nor Into. An alias yields the same service as its target, so repeats are
// dropped. An EachTime binding makes a new service in each call.
std::vector<Tracked*> Container::ResolveAll(const std::type_info& contract) {
  std::vector<Tracked*> all = Parent() ? Parent()->ResolveAll(contract) : std::vector<Tracked*>();
  for (size_t i = 0; i < bindings.size(); ++i) {
    Tracked* const service = Serves(bindings[i], contract) ? InstanceOf(bindings[i], this) : nullptr;
    if (service && std::ranges::count(all, service) == 0) all.push_back(service);
  }
  return all;
}

void Container::Fill(GameObject& tree) {
  for (Component* const component : tree.GetBelow<Component>(true)) {
    Fill(dynamic_cast<void*>(component), component->Type(), component);
  }
}

void Container::Fill(void* instance, const TypeInfo& type, const Tracked* owner) {
  for (const InjectionInfo& injection : type.injections) {
    void* const member = static_cast<std::byte*>(instance) + injection.offset;
    if (injection.value) {
      FillValue(member, injection, type);
      continue;
    }
    Tracked* const service = Resolve(*injection.contract, injection.id, &type, owner ? owner : this);
    injection.assign(member, service);
    if (service || injection.optional || ending || state->appEnds) continue;
    Fault::Report(Concat(type.name, ": the container has no ", Describe(injection.contractName, injection.id)));
  }
}

// A scene's value hides the process's. If neither container has one, the member keeps what it held
// and nothing is reported.
void Container::FillValue(void* member, const InjectionInfo& injection, const TypeInfo& asker) {
  const Binding* const binding = FindBinding(*injection.contract, injection.id, &asker);
  if (binding && binding->value) return injection.value->copy(member, binding->value.get(), {});
  if (Parent()) Parent()->FillValue(member, injection, asker);
}

Tracked* Container::Adopt(std::unique_ptr<Tracked> service) {
  return service ? owned.emplace_back(Owned{std::move(service), this}).service.get() : nullptr;
}

Tracked* Container::InstanceOf(Binding& binding, const Tracked* owner) {
  // Once a stored service is destroyed, its Ref is null and the next request makes a new one.
  if (binding.instance || ending) return binding.instance;
  // Reached when making a service asks for it again before it is stored, as a From function can,
  // or when an EachTime service injects itself.
  if (binding.beingMade) return Refuse(binding, "it needs itself to be made");
  Ref<Tracked> made;
  binding.beingMade = true;
  Fault::Guard(binding.contractName, "making it", [&] { made = Create(binding, binding.eachTime ? owner : this); });
  binding.beingMade = false;
  return made;
}

Tracked* Container::Create(Binding& binding, const Tracked* owner) {
  switch (binding.source) {
    case Source::New:
    case Source::NewObject: return CreateNew(binding, owner);
    case Source::Template: return CreateFromTemplate(binding);
    case Source::Scene: return FindInScenes(binding);
    case Source::Function: return CreateByFunction(binding, owner);
    case Source::Alias: return Resolve(*binding.type->id, binding.path, nullptr, owner);
    case Source::Value: break;
  }
  return nullptr;
}

Tracked* Container::CreateNew(Binding& binding, const Tracked* owner) {
  const TypeInfo& type = *binding.type;
  if (!type.make) return Refuse(binding, "it needs a Tracked that can be made without arguments; say To or From");
  if (!type.isComponent) return SettlePlain(binding, *Adopt(type.make()), owner);
  GameObject& object = GameObject::CreateAsleep(type.name, Home());
  object.Add(type);
  return Settle(binding, object);
}

Tracked* Container::CreateFromTemplate(Binding& binding) {
  const TemplatePtr source = Assets::Load<Template>(binding.path);
  if (!source) return Refuse(binding, Concat("no such template \"", binding.path, "\""));
  GameObject& object = source->SpawnAsleep();
  object.MoveToScene(Home());
  return Settle(binding, object);
}

Tracked* Container::CreateByFunction(Binding& binding, const Tracked* owner) {
  const size_t ownedBefore = owned.size();
  Tracked* const found = binding.function(*this);
  if (!found) return Refuse(binding, "its function gave none");
  // The result is new if the function's Adopt added it last. With 3 owned before, a helper service
  // and then the result make 5, and the fifth is `found`. An object owned elsewhere is just
  // remembered, and its members aren't filled.
  const bool isNew = owned.size() > ownedBefore && owned.back().service.get() == found;
  return isNew && !binding.instance ? SettlePlain(binding, *found, owner) : Remember(binding, found);
}

Tracked* Container::FindInScenes(Binding& binding) const {
  // The container's own scene is searched first. A component found here isn't added to `objects`,
  // so the container doesn't destroy it.
  std::vector<const Scene*> scenes{&Home()};
  for (const auto& other : Scenes::All()) scenes.push_back(other.get());
  for (const Scene* const searched : scenes) {
    for (const auto& root : searched->Roots()) {
      if (Component* const found = FindBelow(*root, binding)) return Remember(binding, found);
    }
  }
  return Refuse(binding, "no loaded scene holds one");
}

// Stores the service before its members are filled, so that two services can refer to each other.
Tracked* Container::SettlePlain(Binding& binding, Tracked& adopted, const Tracked* owner) {
  // Relies on the service being the last entry, so it must come before Fill, which may adopt more.
  owned.back().owner = owner;
  Remember(binding, &adopted);
  // A From function may return a class derived from the bound one, whose own description is then
  // needed. If that isn't registered, no members are filled.
  const TypeInfo* const type = typeid(adopted) == *binding.type->id ? binding.type : TypeInfo::Find(typeid(adopted));
  if (type) Fill(dynamic_cast<void*>(&adopted), *type, &adopted);
  return &adopted;
}

Tracked* Container::Settle(Binding& binding, GameObject& asleep) {
  Component* const component = FindBelow(asleep, binding);
  if (!component) {
    asleep.Destroy();
    return Refuse(binding, Concat("\"", binding.path, "\" holds none"));
  }
  std::erase_if(objects, [](const GameObject* object) { return object == nullptr; });
  objects.emplace_back(&asleep);
  // Stored before waking, so that code which asks for this service during Wake gets it and isn't
  // refused as a cycle.
  Remember(binding, component);
  asleep.Wake();
  return component;
}

Tracked* Container::Remember(Binding& binding, Tracked* service) {
  if (!binding.eachTime) binding.instance = service;
  return service;
}

Scene& Container::Home() const { return scene ? *scene : Scenes::Kept(); }

std::unique_ptr<Tracked> Container::MakeNamed(std::string_view className, bool (*fits)(Tracked*),
                                              const Json::Node* fields) {
  const TypeInfo* const type = TypeInfo::Find(className);
  // Components are turned down, because they need a game object and can't be handed out alone.
  std::unique_ptr<Tracked> made = type && type->make && !type->isComponent ? type->make() : nullptr;
  if (!made || !fits(made.get())) return nullptr;
  void* const instance = dynamic_cast<void*>(made.get());
  Fill(instance, *type, made.get());
  if (!fields || fields->IsNull()) return made;
  // Reports unknown fields only in data from a content file. Saved and downloaded data has no file name, and may have
  // fields that this version doesn't know.
  Reading reading(fields->File().empty() ? Reading::Tolerant : Reading::Strict);
  const Reading::Step step(reading, type->name);
  type->Read(instance, *fields, reading);
  if (reading.IsStrict()) reading.ReportFaults();
  return made;
}
