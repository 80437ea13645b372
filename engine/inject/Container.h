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

// Says what a container holds. REGISTER it: Setup::installer and the "installers" of a scene name it.
class Installer : public Tracked {
 public:
  virtual void Install(Container& container) = 0;
};

// Makes services and fills the members that a description marks with Inject; see README.md. There is one for the
// process and one for each scene that names an installer. Services derive from Tracked. Inject it as Ref<Container>.
class Container final : public Tracked {
 public:
  // Built and started on first need, at the latest by the first scene.
  static Container& Process();
  // The scene's own, else that of the process.
  static Container& Of(const Scene* scene);
  // Ends the process's container and those of the scenes; the next scene builds it anew.
  static void Restart();

  template <class T>
  Binder<T> Bind(std::string_view id = {}) {
    Binding& binding = AddBinding(typeid(T), TypeName<T>(), id);
    binding.SetClass<T>();
    return Binder<T>(binding);
  }
  // For members marked with InjectValue, of this name and type. A literal text counts as std::string.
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

  // None when nothing is bound.
  template <class T>
  T* Get(std::string_view id = {}) {
    return dynamic_cast<T*>(Resolve(typeid(T), id, nullptr, this));
  }
  // All that are bound under T, whatever their id, in binding order, the process's first.
  template <class T>
  std::vector<T*> GetAll() {
    std::vector<T*> all;
    for (Tracked* const service : ResolveAll(typeid(T))) all.push_back(dynamic_cast<T*>(service));
    return all;
  }
  Signals& GetSignals() { return signals; }

  // A plain object, bound or not, constructed from the arguments and then filled.
  template <class T, class... Args>
    requires std::is_constructible_v<T, Args...>
  std::unique_ptr<T> Make(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    Fill(*made);
    return made;
  }
  // An object of a registered class that derives from T; any other name gives none. It is filled, then a Json::Node
  // is read into its fields, while other data goes to T's `Init(data...)`.
  template <class T, class... Data>
    requires(!std::is_constructible_v<T, std::string, Data...>)
  std::unique_ptr<T> Make(std::string_view className, Data&&... data);

  // Fills the injected members of an object that somebody else has made.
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
  // All components of the tree, anew.
  void Fill(GameObject& tree);
  // `instance` is the address of the whole object. What is made for it alone lives as long as `owner`.
  void Fill(void* instance, const TypeInfo& type, const Tracked* owner);

  // Keeps a plain service until the container ends.
  Tracked* Adopt(std::unique_ptr<Tracked> service);

  // For the engine. A scene's container is opened before its objects wake and initialised after; it ends with the
  // scene, and the process's with the kept one.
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
