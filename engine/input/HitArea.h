#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/math/Box.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class HitArea;

// Implement this in a component that wants to know when another hit area begins or stops to overlap a hit area of its
// own object. It is called even while the component is disabled.
class OverlapListener {
 public:
  virtual void OnOverlap(HitArea& other, bool began) = 0;

 protected:
  ~OverlapListener() = default;
};

// The shape in which an object in the world can be touched, found by Input::Pick, and overlapped by other areas. To
// switch it off, disable it.
class HitArea final : public Component {
 public:
  static void Describe(Description<HitArea>& type);
  // Returns all areas that are enabled and active. The list is valid until one of them is switched on or off.
  static std::span<const Ref<HitArea>> All();

  // Sets a box with its centre at Offset(), in the object's space. By default the area is the box around the object's
  // picture.
  void SetBox(Vec2 size);
  Vec2 Offset() const { return offset; }
  void SetOffset(Vec2 value) { offset = value; }

  // The area's own tag, or the object's if the area has none.
  const std::string& Tag() const;
  void SetTag(std::string_view value) { tag = value; }
  // If false, fingers go through the area. Input::Pick and overlaps still find it.
  bool TakesTouches() const { return touch; }
  void SetTakesTouches(bool on) { touch = on; }

  bool Contains(Vec2 worldPoint) const;
  Box WorldBox() const;
  // False for areas that only touch along an edge.
  bool Overlaps(const HitArea& other) const;

  // Turns on reports of overlaps, through OnOverlap and the OverlapListeners. Both areas of a pair get the report if at
  // least one of them has this turned on.
  void SetReportsOverlaps(bool on) { overlaps = on; }
  Event<HitArea&, bool> OnOverlap;
  // Reports the overlaps that have begun or ended. App calls this once a frame, after everything has moved.
  static void ReportOverlaps();
  // While paused, ReportOverlaps does nothing. What has changed in the meantime is reported after the pause.
  static void PauseOverlaps(bool paused);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // In templates the shape is [width, height], a radius, a list of points, or true for the box around the picture.
  struct Shape {
    enum class Kind { Picture, Box, Circle, Polygon };

    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const;

    Kind kind = Kind::Picture;
    Vec2 size;
    std::vector<Vec2> points;
  };

  Box LocalBox() const;
  // Writes the outline to `points`, in world coordinates. For a circle it writes only the centre and returns the
  // radius. Otherwise it returns 0.
  float Outline(std::vector<Vec2>& points) const;
  void MatchOverlaps();
  void SetOverlap(HitArea& other, bool began);
  void Tell(HitArea& other, bool began);

  Shape shape;
  Vec2 offset;
  std::string tag;
  bool touch = true;
  bool overlaps = false;

  // The areas that this one overlaps now. Plain pointers are safe, because an area leaves the lists of all others when
  // it is switched off or destroyed.
  std::vector<HitArea*> overlapping;
};
