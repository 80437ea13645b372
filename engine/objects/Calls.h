#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"

// A call that is written in a template, such as "LivesPopup.OnRefill" or "LivesPopup.OnRefill(2)". It looks for a
// component of that type on the node and its parents, then in the whole template, then among the running components of
// all scenes.
class AuthoredCall {
 public:
  // Reads one call or a list of calls. Faulty ones are reported to `reading` and left out.
  static std::vector<AuthoredCall> Read(const Json::Node& node, Reading& reading);

  // Passes on the argument that is written in the template. If there is none, passes `raised`, the first argument of
  // the event.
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

// An event to which a template can add calls, as in "press": "LivesPopup.OnRefill". These run before the handlers that
// were added in code, and Clear doesn't remove them.
template <class... Args>
class Calls : public Event<Args...> {
 public:
  bool IsEmpty() const { return authored.empty() && Event<Args...>::IsEmpty(); }

  void Raise(Args... args) const {
    // Use copies, because a handler may destroy the object that holds these calls.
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
