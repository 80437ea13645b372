#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"

// "Type.Operation" or "Type.Operation(2)", as a template writes it. The type is looked for at the node and above it,
// then in the template, then among the running components of all scenes.
class AuthoredCall {
 public:
  // One call or a list; faulty ones are complained of and left out.
  static std::vector<AuthoredCall> Read(const Json::Node& node, Reading& reading);

  // Without an argument of its own it hands `raised` on.
  void Call(const Argument& raised) const;
  AuthoredCall CopyFor(const Counterparts& counterparts) const;
  const std::string& Text() const { return text; }

 private:
  bool Parse(const Json::Node& node, Reading& reading);
  Component* FindTarget() const;

  std::string text;
  const TypeInfo* type = nullptr;
  std::string_view operation;
  Argument argument;
  Ref<GameObject> origin;
  Ref<GameObject> root;
};

// An Event that a template can wire too. What it wired runs first, and Clear leaves it alone.
template <class... Args>
class Calls : public Event<Args...> {
 public:
  bool IsEmpty() const { return authored.empty() && Event<Args...>::IsEmpty(); }

  void Raise(Args... args) const {
    // Copies, since a handler may end the life of these calls.
    const Event<Args...> added = *this;
    for (const AuthoredCall& call : std::vector(authored)) call.Call(FirstOf(args...));
    added.Raise(args...);
  }

 private:
  friend struct ValueForm<Calls>;

  static Argument FirstOf() { return {}; }
  template <class First, class... Rest>
  static Argument FirstOf([[maybe_unused]] const First& first, const Rest&...) {
    if constexpr (std::is_enum_v<First>) {
      return static_cast<int>(first);
    } else if constexpr (std::is_constructible_v<Argument, First>) {
      return Argument(first);
    } else {
      return {};
    }
  }

  std::vector<AuthoredCall> authored;
};

template <class... Args>
struct ValueForm<Calls<Args...>> {
  static void Read(Calls<Args...>& calls, const Json::Node& node, Reading& reading) {
    calls.authored = AuthoredCall::Read(node, reading);
  }
  static Json::Node Write(const Calls<Args...>& calls) {
    Json::Node list = Json::Node::List();
    for (const AuthoredCall& call : calls.authored) list.Add(call.Text());
    return list;
  }
  static void Copy(Calls<Args...>& to, const Calls<Args...>& from, const Counterparts& counterparts) {
    to.authored.clear();
    for (const AuthoredCall& call : from.authored) to.authored.push_back(call.CopyFor(counterparts));
  }
};
