#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/inject/Binding.h"
#include "engine/inject/Signals.h"

class GameObject;
class Scene;

// Tells a container which services and values it has. Make each installer known with REGISTER. It is then named in
// Setup::installer or in the "installers" of a scene.
class Installer : public Tracked {
 public:
  virtual void Install(Container& container) = 0;
};

// Creates services, and sets the members that other classes have marked with Inject in their description; see
// README.md. There is one container for the process, and one for each scene that names an installer. Services derive
// from Tracked. A class gets its container by injecting a Ref<Container>.
class Container final : public Tracked {
 public:
  // Returns the container of the process. The first call creates it and its services. That happens when the first scene
  // is loaded, if not before.
  static Container& Process();
  // Returns the scene's own container, or the container of the process if it has none.
  static Container& Of(const Scene* scene);
  // Ends all containers. The next scene creates new ones.
  static void Restart();

  template <class T>
  Binder<T> Bind(std::string_view id = {}) {
    Binding& binding = AddBinding(typeid(T), TypeName<T>(), id);
    binding.SetClass<T>();
    return Binder<T>(binding);
  }
  // Adds a value for members that are marked with InjectValue and have this name and type. A string literal counts as
  // std::string.
  template <class V>
  auto Value(std::string_view name, V value) {
    using Stored = std::conditional_t<std::is_same_v<V, const char*>, std::string, V>;
    Binding& binding = AddBinding(typeid(Stored), name, name);
    binding.source = Binding::Source::Value;
    binding.value = std::make_shared<const Stored>(std::move(value));
    return Binder<Stored>(binding);
  }
  template <class S>
  Signals::Declaration& Signal() {
    return signals.Declare<S>();
  }
  // Adds the bindings of another installer.
  template <std::derived_from<Installer> Other>
  void Install() {
    Other().Install(*this);
  }

  // Returns the service that is bound under T and `id`, or null.
  template <class T>
  T* Get(std::string_view id = {}) {
    return dynamic_cast<T*>(Resolve(typeid(T), id, nullptr, this));
  }
  // Returns all services that are bound as T, with any id, in the order of their bindings. Those of the process come
  // first.
  template <class T>
  std::vector<T*> GetAll() {
    std::vector<T*> all;
    for (Tracked* const service : ResolveAll(typeid(T))) all.push_back(dynamic_cast<T*>(service));
    return all;
  }
  Signals& GetSignals() { return signals; }

  // Creates an object with these arguments, then sets its injected members. T needn't be bound. The caller owns the
  // object.
  template <class T, class... Args>
    requires std::is_constructible_v<T, Args...>
  std::unique_ptr<T> Make(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    Fill(*made);
    return made;
  }
  // Creates an object of the class with this name, which must be registered and derive from T. Otherwise returns null.
  // After its injected members are set, a Json::Node in `data` is read into its fields. Any other data is passed to its
  // `Init(data...)`.
  template <class T, class... Data>
    requires(!std::is_constructible_v<T, std::string, Data...>)
  std::unique_ptr<T> Make(std::string_view className, Data&&... data);

  // Sets the injected members of an object that was created elsewhere.
  template <class T>
  void Fill(T& object) {
    const Tracked* owner = nullptr;
    if constexpr (std::is_polymorphic_v<T>) {
      owner = dynamic_cast<const Tracked*>(&object);
      const TypeInfo* const registered = TypeInfo::Find(typeid(object));
      if (registered) return Fill(dynamic_cast<void*>(&object), *registered, owner);
    }
    Fill(&object, TypeOf<T>(), owner);
  }
  // Sets the injected members of all components in the tree again.
  void Fill(GameObject& tree);
  // `instance` is the address of the whole object. Services that are created only for it (EachTime) live as long as
  // `owner`.
  void Fill(void* instance, const TypeInfo& type, const Tracked* owner);

  // Takes ownership of a service that is no component, and deletes it when the container ends.
  Tracked* Adopt(std::unique_ptr<Tracked> service);

  // For the engine. When a scene is loaded, Open is called before its objects get OnCreated, and Initialize after that.
  // End is called when a scene is unloaded; for the kept objects' scene (Scenes::Kept) it ends all containers.
  // FreeEnded is called in each frame and deletes the services of containers that have ended.
  static Container& Open(Scene& scene, const std::vector<std::string>& installers);
  void Initialize();
  static void End(const Scene& scene);
  static void FreeEnded();

  explicit Container(Scene* scene);
  ~Container() override;

 private:
  struct Owned {
    std::unique_ptr<Tracked> service;
    Handle owner;
  };

  Binding& AddBinding(const std::type_info& contract, std::string_view contractName, std::string_view id);
  void Start(const std::vector<std::string>& installers);
  void RunInstaller(std::string_view name);
  void ReportDoubles() const;
  void Finish();
  void FreeOrphans();

  Container* Parent() const;
  Binding* FindBinding(const std::type_info& contract, std::string_view id, const TypeInfo* asker);
  Tracked* Resolve(const std::type_info& contract, std::string_view id, const TypeInfo* asker, const Tracked* owner);
  std::vector<Tracked*> ResolveAll(const std::type_info& contract);
  void FillValue(void* member, const InjectionInfo& injection, const TypeInfo& asker);

  Tracked* InstanceOf(Binding& binding, const Tracked* owner);
  Tracked* Create(Binding& binding, const Tracked* owner);
  Tracked* CreateNew(Binding& binding, const Tracked* owner);
  Tracked* CreateFromTemplate(Binding& binding);
  Tracked* CreateByFunction(Binding& binding, const Tracked* owner);
  Tracked* FindInScenes(Binding& binding) const;
  Tracked* SettlePlain(Binding& binding, Tracked& adopted, const Tracked* owner);
  Tracked* Settle(Binding& binding, GameObject& asleep);
  static Tracked* Remember(Binding& binding, Tracked* service);
  Scene& Home() const;
  std::unique_ptr<Tracked> MakeNamed(std::string_view className, bool (*fits)(Tracked*), const Json::Node* fields);

  Ref<Scene> scene;
  bool ofProcess;
  bool ending = false;
  Signals signals;
  std::deque<Binding> bindings;
  std::vector<Owned> owned;
  std::vector<Ref<GameObject>> objects;
};

template <class T, class... Data>
  requires(!std::is_constructible_v<T, std::string, Data...>)
std::unique_ptr<T> Container::Make(std::string_view className, Data&&... data) {
  constexpr bool kTakesFields = sizeof...(Data) == 1 && (std::is_same_v<std::decay_t<Data>, Json::Node> && ...);
  const Json::Node* fields = nullptr;
  if constexpr (kTakesFields) fields = (&data, ...);
  const auto fits = [](Tracked* made) { return dynamic_cast<T*>(made) != nullptr; };
  std::unique_ptr<T> made(dynamic_cast<T*>(MakeNamed(className, fits, fields).release()));
  if constexpr (!kTakesFields && sizeof...(Data) > 0) {
    if (made) made->Init(std::forward<Data>(data)...);
  }
  return made;
}

template <class T>
template <class F>
Binder<T>& Binder<T>::From(F find) {
  binding.function = [find = std::move(find)](Container& container) mutable -> Tracked* {
    auto found = [&] {
      if constexpr (std::is_invocable_v<F&, Container&>) {
        return find(container);
      } else {
        return find();
      }
    }();
    if constexpr (requires { found.release(); }) {
      return container.Adopt(std::unique_ptr<Tracked>(dynamic_cast<Tracked*>(found.release())));
    } else {
      return Owner(found).Get();
    }
  };
  return Set(binding.source, Binding::Source::Function);
}
