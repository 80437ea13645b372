#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/math/Box.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class HitArea;

// For a component that wants to hear what meets or leaves the hit areas of its object, even while it is disabled.
class OverlapListener {
 public:
  virtual void OnOverlap(HitArea& other, bool began) = 0;

 protected:
  ~OverlapListener() = default;
};

// The shape in which a world object can be touched, picked and overlapped. Disable it to switch it off.
class HitArea final : public Component {
 public:
  static void Describe(Description<HitArea>& type);
  // The areas that run. Good until one is switched.
  static std::span<const Ref<HitArea>> All();

  // In the object's space, around the offset. Until one is set it is the box around the object's picture.
  void SetBox(Vec2 size);
  Vec2 Offset() const { return offset; }
  void SetOffset(Vec2 value) { offset = value; }

  // The area's own tag, else its object's.
  const std::string& Tag() const;
  void SetTag(std::string_view value) { tag = value; }
  // Off: fingers go through; Pick and overlaps still find it.
  bool TakesTouches() const { return touch; }
  void SetTakesTouches(bool on) { touch = on; }

  bool Contains(Vec2 worldPoint) const;
  Box WorldBox() const;
  // Areas that only touch along an edge do not overlap.
  bool Overlaps(const HitArea& other) const;

  // An overlap is reported, to both sides, when at least one of them asks for it.
  void SetReportsOverlaps(bool on) { overlaps = on; }
  Event<HitArea&, bool> OnOverlap;
  // The pass of a frame that follows all movement.
  static void ReportOverlaps();
  // While it is paused that pass does nothing; what has changed meanwhile is reported afterwards.
  static void PauseOverlaps(bool paused);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Templates write [width, height], a radius, a list of points, or true for the picture's box.
  struct Shape {
    enum class Kind { Picture, Box, Circle, Polygon };

    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const;

    Kind kind = Kind::Picture;
    Vec2 size;
    std::vector<Vec2> points;
  };

  Box LocalBox() const;
  // In the world: a polygon, or the middle of a circle, whose radius is returned.
  float Outline(std::vector<Vec2>& points) const;
  void MatchOverlaps();
  void SetOverlap(HitArea& other, bool began);
  void Tell(HitArea& other, bool began);

  Shape shape;
  Vec2 offset;
  std::string tag;
  bool touch = true;
  bool overlaps = false;

  // Plain pointers are safe here: an area takes itself out of all these lists when it stops running.
  std::vector<HitArea*> overlapping;
};
