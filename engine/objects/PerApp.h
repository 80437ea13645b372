#pragma once

namespace detail {

void AtAppEnd(void (*end)(void*), void* state);
// Destroys the states of all PerApp variables, the newest first.
void EndAppStates();

}  // namespace detail

// Holds the state of an engine service. The state is created on first use and destroyed with the App, so that the next
// App in the same process starts clean. Declare it in an unnamed namespace as `PerApp<State> state;`, then write
// `state->member`.
template <class T>
class PerApp {
 public:
  T* operator->() {
    if (!value) Make();
    return value;
  }
  T& operator*() { return *operator->(); }
  // Returns null if there is no state. Use this in destructors, because `->` would create the state again.
  T* IfMade() const { return value; }

 private:
  void Make() {
    value = new T();
    detail::AtAppEnd(&PerApp::End, this);
  }
  static void End(void* self) {
    T*& value = static_cast<PerApp*>(self)->value;
    T* const ending = value;
    value = nullptr;
    delete ending;
  }

  T* value = nullptr;
};
