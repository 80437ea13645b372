#pragma once

// Works out how scrolled content moves along one axis: under a finger, after a flick, back from beyond an end, or to a
// goal. It doesn't store the content's offset, so other code may move the content between two steps.
class Glide {
 public:
  // Offsets from 0 to `range` lie within the ends. `view` is the length that the player sees at once.
  struct Track {
    float range = 0;
    float view = 0;
    bool elastic = true;
  };

  // Returns the offset after a finger has moved by `moved`. Beyond an end, the content follows the finger less and
  // less.
  static float Drag(float offset, float moved, const Track& track);

  // Call this when the finger lets go. `speed` is the speed of the finger.
  void Fling(float offset, float speed, const Track& track);
  // Glides to the offset in about `seconds`, starting at the present speed.
  void GoTo(float offset, float seconds);
  void Shift(float units) { goal += units; }
  void Stop() { *this = {}; }
  float Step(float offset, float seconds, const Track& track);

  bool IsMoving() const { return motion != Motion::Resting; }
  bool HasGoal() const { return motion == Motion::Seeking; }
  float Goal() const { return goal; }
  float Speed() const { return speed; }

 private:
  enum class Motion { Resting, Coasting, Returning, Seeking };

  float Coast(float offset, float seconds, const Track& track);
  float Spring(float offset, float seconds, float to, float stiffness);

  Motion motion = Motion::Resting;
  float speed = 0;
  float goal = 0;
  float seekStiffness = 0;
};
