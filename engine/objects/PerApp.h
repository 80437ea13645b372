#pragma once

namespace detail {

void AtAppEnd(void (*end)(void*), void* state);
// Ends all PerApp states, the newest first.
void EndAppStates();

}  // namespace detail

// The state of an engine service: made on first use and destroyed with the App, so that the next App of the same
// process starts clean. Declare it in an unnamed namespace: `PerApp<State> state;`, then `state->member`.
template <class T>
class PerApp {
 public:
  T* operator->() {
    if (!value) Make();
    return value;
  }
  T& operator*() { return *operator->(); }
  // For destructors, which must not bring the service back to life.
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
