#pragma once

// A condition that must be true before a service can start, for example that there is room on the disk.
class I_Dependency {
 public:
  virtual ~I_Dependency() = default;

  virtual bool IsSatisfied() = 0;
};
