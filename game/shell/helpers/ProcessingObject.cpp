/*
 * Keeps a list of listeners and passes the end of the game on to those that still exist.
 */
#include "game/shell/helpers/ProcessingObject.h"

#include <algorithm>

REGISTER(ProcessingObject);

void ProcessingObject::UnSubscribe(const IApplicationQuit* listener) {
  const auto found = std::ranges::find(m_applicationQuitListener, listener, &Ref<IApplicationQuit>::Get);
  if (found != m_applicationQuitListener.end()) m_applicationQuitListener.erase(found);
}

void ProcessingObject::OnCreated() {
  if (!Instance) Instance = this;
}

void ProcessingObject::OnQuit() {
  // Goes through a copy, because a listener may unsubscribe during its call, which would
  // invalidate the iterators.
  for (const Ref<IApplicationQuit>& listener : std::vector(m_applicationQuitListener)) {
    if (listener) listener->iOnApplicationQuit();
  }
}
