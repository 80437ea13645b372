/*
 * Keeps an event's handlers in one shared vector and copies it on write: a Raise holds the
 * Snapshot, so edits made meanwhile go to a fresh copy and the running loop is undisturbed.
 */
#include "engine/objects/Event.h"

#include <algorithm>

namespace detail {

void HandlerList::Add(Handler handler) { Edit().push_back(std::move(handler)); }

void HandlerList::Remove(Handle owner, const MethodId& method) {
  std::vector<Handler>& list = Edit();
  const auto last = std::find_if(list.rbegin(), list.rend(), [&](const Handler& handler) {
    return handler.owner == owner && handler.method == method;
  });
  // The base of a reverse iterator lies one element after it, hence the step before converting.
  if (last != list.rend()) list.erase(std::next(last).base());
}

void HandlerList::RemoveAll(Handle owner) {
  std::erase_if(Edit(), [&](const Handler& handler) { return handler.owner == owner; });
}

void HandlerList::Clear() { handlers.reset(); }

int HandlerList::Count() const { return handlers ? int(std::ranges::count(*handlers, false, &Handler::IsOver)) : 0; }

std::shared_ptr<const std::vector<HandlerList::Handler>> HandlerList::Snapshot() {
  if (handlers && std::ranges::any_of(*handlers, &Handler::IsOver)) Edit();
  return handlers;
}

std::vector<HandlerList::Handler>& HandlerList::Edit() {
  // A count of 0 means that there is no list yet; above 1, a Snapshot still holds it.
  if (handlers.use_count() != 1) {
    handlers = std::make_shared<std::vector<Handler>>(handlers ? *handlers : std::vector<Handler>());
  }
  std::erase_if(*handlers, [](const Handler& handler) { return handler.IsOver(); });
  return *handlers;
}

}  // namespace detail
