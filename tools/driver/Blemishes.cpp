#include "tools/driver/Blemishes.h"

#include <algorithm>
#include <regex>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteView.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputView.h"
#include "engine/ui/Rail.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/TermStore.h"
#include "tools/driver/Sight.h"

namespace {

constexpr float kSmallestMillimetres = 9;
constexpr float kFaintest = 0.1f;
// Outlines and line spacing let neighbours touch without harm.
constexpr float kHarmlessShare = 0.25f;
constexpr float kSlackPixels = 2;

using Shown = DrawOrder::Shown;

float Area(const Box& box) { return box.IsEmpty() ? 0 : box.Width() * box.Height(); }

bool Holds(const Box& outer, const Box& inner) {
  return outer.Grown(kSlackPixels).Contains(inner.min) && outer.Grown(kSlackPixels).Contains(inner.max);
}

bool SplitsWord(const TextLayout& layout) {
  const auto splits = [&](const TextLayout::Line& line) {
    return line.end > 0 && line.end < layout.Text().Length() &&
           layout.Text().letters[line.end - 1].breakAfter == ShapedText::Break::Never;
  };
  return !layout.IsCut() && std::ranges::any_of(layout.Lines(), splits);
}

class Inspection {
 public:
  std::vector<std::string> Run() {
    for (const Shown& shown : DrawOrder::Visible()) {
      if (shown.alpha >= kFaintest) Inspect(shown);
      if (shown.drawable->TakesTouches() && Holds(shown.box, safe)) break;
    }
    return std::move(found);
  }

 private:
  struct Seen {
    const GameObject* object;
    Box box;
  };

  void Note(const GameObject& object, const std::string& what) {
    found.push_back(Concat(Sight::ShortPath(object), ": ", what));
  }

  void Inspect(const Shown& shown) {
    GameObject& object = shown.drawable->Object();
    if (const auto* const text = dynamic_cast<Text*>(shown.drawable)) return InspectText(*text, shown);
    if (const auto* const image = dynamic_cast<Image*>(shown.drawable)) InspectSprite(object, image->GetSprite().get());
    if (const auto* const view = dynamic_cast<SpriteView*>(shown.drawable))
      InspectSprite(object, view->GetSprite().get());
    if (const Control* const control = object.GetAbove<Control>()) InspectControl(*control, shown);
  }

  void InspectSprite(const GameObject& object, const Sprite* sprite) {
    if (sprite && sprite == Sprite::Placeholder().get()) Note(object, "its picture is missing");
  }

  void InspectText(const Text& text, const Shown& shown) {
    if (text.Shown().empty()) return;
    const GameObject& object = text.Object();
    const std::string quoted = Concat("\"", Strings::Replace(text.Shown(), "\n", " "), "\"");
    const Box world = object.WorldTransform().Bounds(text.TextBounds());
    const Box box =
        Box{shown.camera->WorldToScreen(world.min), shown.camera->WorldToScreen(world.max)}.CutTo(shown.box);
    if (text.IsCut() && !object.GetAbove<InputView>()) Note(object, quoted + " is cut");
    if (SplitsWord(text.GetLayout()) && !object.GetAbove<InputView>()) Note(object, quoted + " breaks inside a word");
    if (text.HasMissingGlyphs()) Note(object, quoted + " lacks glyphs");
    if (quoted.find("{0") != quoted.npos) Note(object, quoted + " has an empty place");
    if (box.IsEmpty()) return;
    if (!Holds(safe, box)) Note(object, quoted + " is outside the safe area");
    for (const Seen& other : inFront) {
      if (object.IsBelow(*other.object) || other.object->IsBelow(object)) continue;
      const float shared = Area(box.CutTo(other.box));
      if (shared > kHarmlessShare * std::min(Area(box), Area(other.box)))
        Note(object, Concat(quoted, " lies under ", Sight::ShortPath(*other.object)));
    }
    inFront.push_back({&object, box});
  }

  void InspectControl(const Control& control, const Shown& shown) {
    const GameObject& object = control.Object();
    const Rect* const rect = object.Get<Rect>();
    const Canvas* const canvas = Canvas::Of(object);
    if (!rect || !canvas || std::ranges::count(controls, &control) > 0) return;
    controls.push_back(&control);
    const Box whole = rect->ScreenBox();
    if (Holds(whole, safe)) return;
    const std::optional<Box> box = Sight::BoxOf(object);
    const bool isScrolledAway = !Holds(shown.box, shown.wholeBox);
    if (box && !isScrolledAway && !Holds(safe, whole)) Note(object, "is outside the safe area");
    if (box && &shown.drawable->Object() == &object) inFront.push_back({&object, *box});

    // A scrollbar or slider that only shows a value is not meant to be hit.
    if (object.Get<Rail>() && !control.IsInteractable()) return;
    const float reach = std::min(whole.Width(), whole.Height()) + 2 * control.TouchMargin() * canvas->PixelsPerUnit();
    const float millimetres = reach / Device::Current().PixelsPerMillimetre();
    if (millimetres < kSmallestMillimetres)
      Note(object, Concat("is too small to hit: ", float(int(millimetres * 10)) / 10, " mm"));
  }

  const Box safe = Device::Current().SafeArea();
  std::vector<Seen> inFront;
  std::vector<const Control*> controls;
  std::vector<std::string> found;
};

bool HasLatin(const std::string& words) {
  static const std::regex latin("[A-Za-z]");
  return std::regex_search(words, latin);
}

// By the language's own name.
bool WritesLatin(const std::string& language) {
  return HasLatin(MyLocalizationManager::Instance->GetLanguageName(language));
}

// A text of the game that its language has otherwise, or one with a word that no other language has.
bool IsEnglish(const std::string& words) {
  static const std::regex englishWords(R"(\b(the|your|you|and|with|players?|left)\b)", std::regex::icase);
  static const std::regex word("[a-z]{3}", std::regex::icase);
  if (std::regex_search(words, englishWords)) return true;
  if (!std::regex_search(words, word)) return false;
  const auto isText = [&](const TermStore::Term& term) { return term.text == words; };
  return std::ranges::any_of(TermStore::Get().All(), isText) &&
         std::ranges::none_of(TermStore::Get(Terms::Language()).All(), isText);
}

}  // namespace

std::vector<std::string> FindBlemishes() { return Inspection().Run(); }

std::vector<std::string> FindUntranslated() {
  static const std::regex ownWords(
      "name|slogan|words|sender|description|typed|value|game|playerId|version|wish|sentence|buyer", std::regex::icase);
  static const std::regex everywhere(
      R"(Cinnamon Manor|Google|Apple|Facebook|Messenger|\b(VIP|ID|NEW|SNS|UTC|OK|VS|DL|Lv)|[xXTL](?![a-z]))");
  if (Terms::Language() == TermStore::kEnglish) return {};
  const bool isLatin = WritesLatin(Terms::Language());
  std::vector<std::string> found;
  for (const DrawOrder::Shown& shown : DrawOrder::Visible()) {
    const auto* const text = dynamic_cast<Text*>(shown.drawable);
    if (!text) continue;
    const std::string words = text->Shown();
    const bool isKey = text->Source() == "@" + words && !Terms::Has(words);
    const bool isPlayers = !isKey && std::regex_search(std::string(text->Object().Name()), ownWords);
    const auto& languages = MyLocalizationManager::Instance->GetLanguages();
    if (isPlayers || std::ranges::count(languages, words, &LanguageData::Name)) continue;
    const bool isEnglish = isLatin ? IsEnglish(words) : HasLatin(std::regex_replace(words, everywhere, ""));
    if (isKey || isEnglish) found.push_back(Concat(Sight::ShortPath(text->Object()), ": \"", words, "\""));
  }
  return found;
}

std::vector<std::string> FindUnstyledNumbers() {
  // Not the year of a date.
  static const std::regex unstyled(R"((^|[^\d/.\-])\d{4,}(?![\d/.\-]|年)|([6-9]\d|\d{3})m\b)");
  // An id is no amount.
  static const std::regex ids(R"((^|/)id/|Id(/|$)|/typed$)");
  std::vector<std::string> found;
  for (const DrawOrder::Shown& shown : DrawOrder::Visible()) {
    const auto* const text = dynamic_cast<Text*>(shown.drawable);
    if (!text) continue;
    const std::string words = text->Shown();
    const std::string path = Sight::ShortPath(text->Object());
    if (words.find("ID") != words.npos || std::regex_search(path, ids) || !std::regex_search(words, unstyled)) continue;
    found.push_back(Concat(path, ": \"", words, "\""));
  }
  return found;
}
