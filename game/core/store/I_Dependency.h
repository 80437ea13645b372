#pragma once

// Something that must hold before a service starts, such as room on the disk.
class I_Dependency {
 public:
  virtual ~I_Dependency() = default;

  virtual bool IsSatisfied() = 0;
};
