#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Node.h"

class GameObject;

// One run of filling values from JSON. It gathers all that is wrong, each as "file:line: Type.field: what"; a value
// that is complained of keeps its default.
class Reading {
 public:
  // Authored content is read strictly: an unknown member is a problem. Saved and downloaded data are not.
  enum Manner { Tolerant, Strict };

  // Names the field that is being read for as long as it lives. The text must outlive it.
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
  // Complains that `what` was expected, unless `holds`; gives `holds` back.
  bool Expect(bool holds, const Json::Node& at, std::string_view what);
  const std::vector<std::string>& Problems() const { return problems; }
  void ReportFaults() const;

  // While a template is read: the object that "#name" means (given without the sign), the object whose component is
  // being filled, and the template's root, which a scene has not.
  virtual GameObject* FindObject(std::string_view /*name*/, const Json::Node& /*at*/) const { return nullptr; }
  virtual GameObject* CurrentObject() const { return nullptr; }
  virtual GameObject* RootObject() const { return nullptr; }

 private:
  Manner manner;
  std::vector<std::string_view> path;
  std::vector<std::string> problems;
};
