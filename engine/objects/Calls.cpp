/*
 * Turns the text of calls written in templates into AuthoredCalls and carries them out when their
 * event is raised. Read parses each text once, checks type, operation and argument, and leaves out
 * a call that Parse has complained about. The target component isn't looked up until Call, and
 * then anew each time, so it may appear, change or vanish between two calls. Origin, root and an
 * object argument are held as Refs, which CopyFor exchanges for their counterparts.
 */
#include "engine/objects/Calls.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/NameHint.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::string_view kSwitchOn = "SetActive(true)";
constexpr std::string_view kSwitchOff = "SetActive(false)";

std::string_view WithoutQuotes(std::string_view text) {
  const bool quoted = text.size() >= 2 && (text.front() == '"' || text.front() == '\'') && text.back() == text.front();
  return quoted ? text.substr(1, text.size() - 2) : text;
}

std::optional<Argument> ParseArgument(std::string_view text, OperationInfo::Takes takes, const Json::Node& at,
                                      const Reading& reading) {
  using enum OperationInfo::Takes;
  const Json::Node value(text);
  // Text comes first, so an operation that takes text gets `5` or `true` as it is written, with or
  // without quotes.
  if (takes == Text) return std::string(WithoutQuotes(text));
  // The integer test comes before the real one, so `2` is kept as an int and `2.5` as a float.
  if (takes == Number && value.AsInteger()) return value.Int();
  if (takes == Number && value.AsReal()) return value.Float();
  if (takes == Bool && value.AsBool()) return value.Bool();
  // An operation that takes nothing ends here too, so anything written between its parentheses is
  // refused.
  if (takes != Object || !text.starts_with('#')) return std::nullopt;
  GameObject* const object = text.size() == 1 ? reading.CurrentObject() : reading.FindObject(text.substr(1), at);
  return object ? std::optional<Argument>(Ref<GameObject>(object)) : std::nullopt;
}

Ref<GameObject> Counterpart(const Ref<GameObject>& object, const Counterparts& counterparts) {
  return static_cast<GameObject*>(detail::CounterpartOf(object.Get(), counterparts));
}

// Returns the objects below which a call looks for its component. In a template that is the template's root; in a scene
// file it is all roots of the scene.
std::vector<const GameObject*> TopsOf(const GameObject* root, const GameObject* origin) {
  if (root) return {root};
  if (!origin) return {};
  std::vector<const GameObject*> tops;
  for (const auto& top : origin->GetScene()->Roots()) tops.push_back(top.get());
  return tops;
}

}  // namespace

std::vector<AuthoredCall> AuthoredCall::Read(const Json::Node& node, Reading& reading) {
  std::vector<AuthoredCall> calls;
  // A node that isn't a list is read as a list of one.
  for (const Json::Node& item : node.IsList() ? std::span(node.begin(), node.end()) : std::span(&node, 1)) {
    AuthoredCall call;
    if (call.Parse(item, reading)) calls.push_back(std::move(call));
  }
  return calls;
}

bool AuthoredCall::Parse(const Json::Node& node, Reading& reading) {
  const auto refuse = [&](const std::string& why) {
    reading.Complain(node, why);
    return false;
  };
  text = node.Text();
  std::string_view whole = text;
  origin = reading.CurrentObject();
  root = reading.RootObject();
  if (whole.starts_with('#')) {
    // In "#box.LivesPopup.OnRefill" the name is "box", and five characters are removed below,
    // which leaves "LivesPopup.OnRefill". Without a dot the name is all the rest, and std::min
    // keeps the removal within the text. An empty name, as in "#.SetActive(true)", means the
    // current object.
    const std::string_view name = whole.substr(1, whole.find('.') - 1);
    origin = name.empty() ? reading.CurrentObject() : reading.FindObject(name, node);
    if (!origin) return refuse(Concat("no such object \"", name, "\""));
    whole.remove_prefix(std::min(name.size() + 2, whole.size()));
    // `type` stays null for these two, which is how Call tells them apart. The argument must be a
    // bool then, or std::get in Call would throw.
    if (whole == kSwitchOn || whole == kSwitchOff) {
      argument = whole == kSwitchOn;
      return true;
    }
  }
  const std::string_view head = whole.substr(0, whole.find('('));
  const size_t dot = head.find('.');
  if (dot == head.npos || (head != whole && !whole.ends_with(')')))
    return refuse("expected \"Type.Operation\" or \"Type.Operation(2)\"");

  const std::string_view typeName = head.substr(0, dot);
  type = TypeInfo::Find(typeName);
  if (!type)
    return refuse(
        Concat("no such type \"", typeName, "\"", Strings::Suggestion(typeName, TypeInfo::RegisteredNames())));
  const OperationInfo* const found = type->FindOperation(head.substr(dot + 1));
  if (!found) {
    const std::string_view name = head.substr(dot + 1);
    std::vector<std::string> known;
    for (const OperationInfo& other : type->operations) known.emplace_back(other.name);
    return refuse(Concat(typeName, " has no operation \"", name, "\"", NameHint(name, known)));
  }
  // Views the registered name, a string literal. A view into `text` could dangle once this call is
  // moved or copied.
  operation = found->name;

  // Without parentheses, or with empty ones, the argument stays a monostate, and Call passes on
  // the event's argument instead.
  if (whole.size() <= head.size() + 2) return true;
  // In "LivesPopup.OnRefill(2)" the head has 19 of the 22 characters, so one character is taken
  // from index 20: "2".
  const std::string_view written = Strings::Trim(whole.substr(head.size() + 1, whole.size() - head.size() - 2));
  const std::optional<Argument> parsed = ParseArgument(written, found->takes, node, reading);
  if (!parsed) return refuse(Concat(head, " cannot take ", written));
  argument = *parsed;
  return true;
}

// The first two searches also accept components that aren't running, so a disabled one on a parent
// wins over a running one in another scene. Only the last search asks IsRunning.
Component* AuthoredCall::FindTarget() const {
  const auto fits = [this](Component& component) { return component.Type().IsA(type->name); };
  for (const GameObject* object = origin; object; object = object->Parent()) {
    for (const auto& component : object->Components()) {
      if (fits(*component)) return component.get();
    }
  }
  for (const GameObject* const top : TopsOf(root, origin)) {
    for (Component* const component : top->GetBelow<Component>(true)) {
      if (fits(*component)) return component;
    }
  }
  for (Component* const component : Scenes::FindAll<Component>()) {
    if (component->IsRunning() && fits(*component)) return component;
  }
  return nullptr;
}

void AuthoredCall::Call(const Argument& raised) const {
  // A call without a type is "#name.SetActive(true)" or "#name.SetActive(false)".
  if (!type) {
    if (origin) origin->SetActive(std::get<bool>(argument));
    return;
  }
  Component* const target = FindTarget();
  if (!target) {
    // If `origin` is gone, an earlier call of the same list has destroyed the template's objects. That is no fault.
    if (origin) Fault::Report(Concat(origin->Path(), ": ", text, ": there is no ", type->name, " to call"));
    return;
  }
  Fault::Guard(type->name, operation,
               [&] { target->Call(operation, std::holds_alternative<std::monostate>(argument) ? raised : argument); });
}

// Without the exchange, the copy would search around the original's objects, or switch those on
// and off.
AuthoredCall AuthoredCall::CopyFor(const Counterparts& counterparts) const {
  AuthoredCall copy = *this;
  copy.origin = Counterpart(origin, counterparts);
  copy.root = Counterpart(root, counterparts);
  if (const auto* const object = std::get_if<Ref<GameObject>>(&argument))
    copy.argument = Counterpart(*object, counterparts);
  return copy;
}
