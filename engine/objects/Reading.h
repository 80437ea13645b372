#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"

class GameObject;

// Collects the problems that are found while values are read from JSON, each as "file:line: Type.field: problem". A
// value with a problem keeps its default.
class Reading {
 public:
  // In Strict reading an unknown field is a problem; content files are read like this. In Tolerant reading it is
  // ignored; saved and downloaded data are read like this.
  enum Manner { Tolerant, Strict };

  // Problems are reported for the field `name` as long as this Step exists. Steps inside each other make a path such as
  // "LivesPopup.countdown". The text of `name` must exist for as long as the Step.
  class Step {
   public:
    Step(Reading& reading, std::string_view name) : reading(reading) { reading.path.push_back(name); }
    Step(const Step&) = delete;
    Step& operator=(const Step&) = delete;
    ~Step() { reading.path.pop_back(); }

   private:
    Reading& reading;
  };

  explicit Reading(Manner manner) : manner(manner) {}
  virtual ~Reading() = default;

  bool IsStrict() const { return manner == Strict; }
  void Complain(const Json::Node& at, std::string_view what);
  // If `holds` is false, reports the problem "expected" + `what`. Returns `holds`.
  bool Expect(bool holds, const Json::Node& at, std::string_view what);
  const std::vector<std::string>& Problems() const { return problems; }
  void ReportFaults() const;

  // These three return null unless the objects of a template are being built. Then they return:
  //   - the object that "#name" means (`name` comes without the "#"),
  //   - the object whose component is being read,
  //   - the template's root, which is null for a scene.
  virtual GameObject* FindObject(std::string_view /*name*/, const Json::Node& /*at*/) const { return nullptr; }
  virtual GameObject* CurrentObject() const { return nullptr; }
  virtual GameObject* RootObject() const { return nullptr; }

 private:
  Manner manner;
  std::vector<std::string_view> path;
  std::vector<std::string> problems;
};
