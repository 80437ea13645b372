#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"

class Routine;
class Template;
template <class T>
class Description;

struct MansionAreaData {
  static void Describe(Description<MansionAreaData>& type);

  std::string GetLocatorPath() const;
  // Returns the template at GetLocatorPath, which is loaded only once. Null if there is no such file.
  std::shared_ptr<const Template> GetLocator();
  Routine LazyLoadTemplate(Callback<> callback = {});

  int areaNo = 0;
  std::string name;
  std::string templateName;
  std::shared_ptr<const Template> _cachedLocator;
};

struct MansionAreaDataCollection {
  static constexpr char kPath[] = "_sources/collections/Areas";

  static void Describe(Description<MansionAreaDataCollection>& type);

  // These two return the first match, or null.
  MansionAreaData* GetAreaByNo(int areaNo);
  MansionAreaData* GetAreaByTemplateName(std::string_view templateName);

  std::vector<MansionAreaData> areaList;
};
