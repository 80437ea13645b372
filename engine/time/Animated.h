#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Component;

// The base class of Animator, SkeletonView, Particles and Trail. They advance once in every frame, after the tweens.
class Animated {
 public:
  Animated(const Animated&) = delete;
  Animated& operator=(const Animated&) = delete;

  // 1 is the speed that the author has set, and 0 stops the animation. It can't run backwards.
  void SetSpeed(float speed) { this->speed = speed; }
  float Speed() const { return speed; }
  // An unscaled animation ignores the time scale. Everything that moves in front of a paused level needs this.
  void SetUnscaled(bool unscaled = true) { this->unscaled = unscaled; }

  // App calls this once in every frame.
  static void AdvanceAll();
  // Returns the paths of the objects with an animation that is running and will end by itself. Loops are left out.
  static std::vector<std::string> Unsettled();

 protected:
  explicit Animated(Component& host) : host(host) {}
  ~Animated() { StopAdvancing(); }

  // Between Stir and Rest, Advance is called in every frame, even if the component is disabled or its object inactive.
  void StartAdvancing();
  void StopAdvancing();

  // May call game code that destroys the host. The host's memory stays valid until the end of the frame.
  virtual void Advance(float seconds) = 0;
  virtual bool IsSettled() const = 0;

  float speed = 1;
  bool unscaled = false;

 private:
  static constexpr int kResting = -1;

  Component& host;
  int place = kResting;
};
