/*
 * Turns JSON into templates, and templates into objects. Both asset kinds go through FromFile and
 * FromJson, which read a tree of nodes and report problems as faults; Use switches on the rules
 * that hold for scenes only. To spawn a copy, a Template hands its stored plan to a
 * TemplateBuilder, which creates sleeping objects and sets their fields, and Wake then lets their
 * hooks run.
 */
#include "engine/objects/Template.h"

#include "engine/files/ContentFiles.h"
#include "engine/objects/Strings.h"
#include "engine/objects/TemplateBuilder.h"
#include "engine/objects/TemplateNode.h"

namespace {

enum class Use { Template, Scene };

// Unknown names are reported and left out, but reading goes on, so one pass finds all of them.
std::vector<std::string> ReadInstallers(const Json::Node& names, Reading& reading) {
  const Reading::Step step(reading, "installers");
  std::vector<std::string> installers;
  detail::ReadItems(names, reading, [&](const Json::Node& name) {
    if (TypeInfo::Find(name.Text())) return installers.push_back(name.Text());
    reading.Complain(name, Concat("no such installer \"", name.Text(), "\"",
                                  Strings::Suggestion(name.Text(), TypeInfo::RegisteredNames())));
  });
  return installers;
}

TemplatePtr FromJson(std::string_view fileName, Json::Node source, Use use) {
  // This adds no fault of its own. Parse has already reported a JSON error before it gets here.
  if (source.IsNull()) return nullptr;
  Reading reading(Reading::Strict);
  if (!reading.Expect(source.IsObject(), source, "a node in braces")) {
    reading.ReportFaults();
    return nullptr;
  }
  std::vector<std::string> installers;
  if (use == Use::Scene && source.Has("installers")) {
    installers = ReadInstallers(source["installers"], reading);
    // Take the key out, so that root->Read doesn't meet it. In a template that is no scene, it
    // stays in and is read like any other key.
    source.Remove("installers");
  }
  if (!source.Has("name")) source.Set("name", fileName).TakePlaceOf(source);
  auto root = std::make_unique<TemplateNode>();
  root->Read(source, reading);
  if (use == Use::Scene) {
    // Scenes are loaded by their file names, so a "name" in the file doesn't count.
    root->name = fileName;
    // The exchange empties the list, so the root of a scene keeps none of these settings after
    // they are reported.
    for (const Json::Node& setting : std::exchange(root->settings, {})) {
      reading.Complain(setting, Concat(setting.Key(), ": a scene is no object; this belongs to one of its children"));
    }
  }
  reading.ReportFaults();
  // This is a copy, because the root keeps its own name for the objects that are built from it.
  std::string name = root->name;
  return std::make_shared<const Template>(std::move(name), std::move(root), std::move(installers));
}

TemplatePtr FromFile(std::string_view folder, std::string_view path, Use use) {
  const std::string file = Concat(folder, "/", path, ".json");
  const std::string stem = std::filesystem::path(ContentFiles::Origin(file)).stem();
  return FromJson(stem, ContentFiles::ReadJson(file), use);
}

// Only a component of exactly the type registered as "Rect" counts. Null, which stands for no
// parent, is no widget.
bool IsWidget(const GameObject* object) {
  static const TypeInfo* const rect = TypeInfo::Find("Rect");
  return object && std::ranges::any_of(object->Components(), [](const auto& part) { return &part->Type() == rect; });
}

}  // namespace

// The path comes without folder and extension: "Popups/LivesPopup" is read from
// "templates/Popups/LivesPopup.json".
const AssetKind Template::kAsset(AssetLoader<Template>{
    .name = "template", .folder = "templates", .load = [](const std::string& path) {
      return FromFile(kAsset.folder, path, Use::Template);
    }});

const AssetKind Template::kSceneAsset(AssetLoader<Template>{
    .name = "scene", .folder = "scenes", .load = [](const std::string& path) {
      return FromFile(kSceneAsset.folder, path, Use::Scene);
    }});

TemplatePtr Template::Parse(std::string_view name, std::string_view text) {
  Json::Node source = Json::Parse(text, name);
  if (!Json::Error().empty()) Fault::Report(Json::Error());
  return FromJson(name, std::move(source), Use::Template);
}

TemplatePtr Template::LoadScene(std::string_view name) {
  // The cast is right only because the loader of kSceneAsset creates nothing but Templates.
  return std::static_pointer_cast<const Template>(detail::LoadAsset({&kSceneAsset, nullptr}, name));
}

Template::Template(std::string name, std::unique_ptr<TemplateNode> root, std::vector<std::string> installers)
    : name(std::move(name)), root(std::move(root)), installers(std::move(installers)) {}

// Defined here because the header only declares TemplateNode and TemplatePlan, and a unique_ptr
// needs the complete type to delete its object.
Template::~Template() = default;

GameObject& Template::Spawn(GameObject* parent) const {
  GameObject& copy = SpawnAsleep(parent);
  // Wake comes last, so the hooks find all objects created, their fields set and the root renamed.
  copy.Wake();
  return copy;
}

GameObject& Template::SpawnAsleep(GameObject* parent) const {
  // Finish returns null only for a scene, and this builder gets a parent instead, so there is a
  // root to dereference.
  GameObject& copy = *TemplateBuilder(Plan(IsWidget(parent)), parent).Finish();
  copy.SetName(name + "(Clone)");
  return copy;
}

const TemplatePlan& Template::Plan(bool belowWidget) const {
  // Index 1 is the plan for copies below a widget, index 0 the one for all others. A plan isn't
  // replaced once it is made, so the returned reference is valid as long as the template.
  std::unique_ptr<const TemplatePlan>& plan = plans[belowWidget];
  if (!plan) plan = std::make_unique<const TemplatePlan>(*root, belowWidget);
  return *plan;
}

void Template::ReportMissing(std::string_view type) const {
  Fault::Report(Concat("the template \"", name, "\" has no ", type));
}

GameObject* GameObject::Spawn(std::string_view path, GameObject* parent) {
  if (const TemplatePtr found = Assets::Load<Template>(path)) return &found->Spawn(parent);
  // A template that exists but couldn't be loaded gets no message here, because "no such template"
  // would be wrong for it.
  if (!Assets::Exists<Template>(path)) {
    Fault::Report(Concat("no such template \"", path, "\"", Strings::Suggestion(path, Assets::Paths<Template>())));
  }
  return nullptr;
}
