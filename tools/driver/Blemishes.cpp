#include "tools/driver/Blemishes.h"

#include <algorithm>
#include <regex>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/OpacityGrid.h"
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
// The boxes of neighbouring texts may overlap by this share of the smaller one. Outlines and line spacing make boxes
// larger than what the reader sees.
constexpr float kHarmlessShare = 0.25f;
constexpr float kSlackPixels = 2;
constexpr float kMinSolid = 0.9f;
constexpr float kMinVeil = 0.3f;
// In reference pixels. Sprites with a smaller area have no detailed `opacityGrid`, which `tools/build-content` makes.
constexpr float kKnownArea = 90 * 90;
constexpr float kSolidShare = 0.6f;

using Shown = DrawOrder::Shown;

float Area(const Box& box) { return box.IsEmpty() ? 0 : box.Width() * box.Height(); }

bool Holds(const Box& outer, const Box& inner) {
  return outer.Grown(kSlackPixels).Contains(inner.min) && outer.Grown(kSlackPixels).Contains(inner.max);
}

// Returns which point of the sprite shows at a point of a nine-slice. Both points are shares from 0 to 1; `extent` is
// the size of the nine-slice.
Vec2 ShareOfSliced(const Sprite& sprite, Vec2 share, Vec2 extent) {
  const auto along = [](float at, float length, float size, float before, float after) {
    if (length <= before + after) return at;
    const float place = at * length;
    if (place < before) return place / size;
    if (place > length - after) return 1 - (length - place) / size;
    return (before + (place - before) / (length - before - after) * (size - before - after)) / size;
  };
  const Margins& borders = sprite.borders;
  return {along(share.x, extent.x, sprite.size.x, borders.left, borders.right),
          along(share.y, extent.y, sprite.size.y, borders.bottom, borders.top)};
}

class Inspection {
 public:
  std::vector<std::string> Run() {
    for (const Shown& shown : DrawOrder::Visible()) {
      isDimmed |= IsVeil(shown);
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

  // Something in front of a text that may hide letters.
  struct Cover {
    bool Hides(Vec2 pixel) const {
      if (!shown.box.Contains(pixel)) return false;
      const Vec2 place = toLocal.Flat(pixel) - bounds.min;
      const Vec2 share(place.x / bounds.Width(), place.y / bounds.Height());
      if (!Box{{0, 0}, {1, 1}}.Contains(share)) return false;
      // The exact shape of a small sprite isn't known. Assume that its middle is opaque, as in an icon.
      if (!sprite->opacityGrid) return (share - Vec2(0.5f, 0.5f)).Length() < kSolidShare / 2;
      const Vec2 at = sprite->HasBorders() ? ShareOfSliced(*sprite, share, bounds.Size()) : share;
      return sprite->opacityGrid->KindOf({at, at}) == OpacityGrid::Kind::Opaque;
    }

    Shown shown;
    const Sprite* sprite;
    Box bounds;
    Transform toLocal;
  };

  // True for an image that darkens the whole screen. The player isn't meant to read the texts behind it.
  bool IsVeil(const Shown& shown) const {
    const auto* const image = dynamic_cast<Image*>(shown.drawable);
    return image && !image->ShownSprite() && shown.alpha >= kMinVeil && Holds(shown.box, safe);
  }

  // True for parts of a control that fills the screen, such as the open list of a dropdown. The list may hide texts,
  // because it closes at the next tap beside it.
  bool BelongsToCoverOfAll(const GameObject& object) const {
    for (const GameObject* each = &object; each; each = each->Parent()) {
      const Rect* const rect = each->Get<Control>() ? each->Get<Rect>() : nullptr;
      if (rect && Holds(rect->ScreenBox(), safe)) return true;
    }
    return false;
  }

  void Note(const GameObject& object, const std::string& what) {
    found.push_back(Concat(Sight::ShortPath(object), ": ", what));
  }

  void Inspect(const Shown& shown) {
    GameObject& object = shown.drawable->Object();
    if (const auto* const text = dynamic_cast<Text*>(shown.drawable)) return InspectText(*text, shown);
    if (const auto* const image = dynamic_cast<Image*>(shown.drawable))
      InspectSprite(shown, image->ShownSprite().get());
    if (const auto* const view = dynamic_cast<SpriteView*>(shown.drawable))
      InspectSprite(shown, view->GetSprite().get());
    if (const Control* const control = object.GetAbove<Control>()) InspectControl(*control, shown);
  }

  void InspectSprite(const Shown& shown, const Sprite* sprite) {
    const GameObject& object = shown.drawable->Object();
    if (!sprite) return;
    if (sprite == Sprite::Placeholder().get()) Note(object, "its picture is missing");
    const bool isSmall = sprite->size.x * sprite->size.y < kKnownArea;
    const bool isSolid = shown.alpha >= kMinSolid && shown.drawable->GetBlend() == BlendMode::Normal;
    if (isSolid && (sprite->opacityGrid || isSmall) && !BelongsToCoverOfAll(object))
      covers.push_back({shown, sprite, shown.drawable->LocalBounds(),
                        (shown.camera->ToScreen() * object.WorldTransform()).Inverse()});
  }

  // Returns what hides some letters of the text but not all. Returns null if no letter is hidden, or if all are: then
  // the player isn't meant to read the text now.
  const Cover* CoverOf(const Text& text, const Shown& shown) const {
    const TextLayout& layout = text.GetLayout();
    const Transform toPixels = shown.camera->ToScreen() * text.Object().WorldTransform();
    const Cover* hiding = nullptr;
    bool canBeRead = false;
    for (int i = 0; i < int(layout.Places().size()); ++i) {
      const Vec2 middle = toPixels.Flat(layout.BoxOf(i).Center());
      if (layout.Text().letters[i].space || !shown.box.Contains(middle)) continue;
      const auto cover = std::ranges::find_if(covers, [&](const Cover& other) { return other.Hides(middle); });
      if (cover == covers.end()) canBeRead = true;
      if (cover != covers.end() && !hiding) hiding = &*cover;
    }
    return canBeRead ? hiding : nullptr;
  }

  void InspectText(const Text& text, const Shown& shown) {
    if (text.Shown().empty()) return;
    const GameObject& object = text.Object();
    const std::string quoted = Concat("\"", Strings::Replace(text.Shown(), "\n", " "), "\"");
    const Box world = object.WorldTransform().Bounds(text.TextBounds());
    const Box box =
        Box{shown.camera->WorldToScreen(world.min), shown.camera->WorldToScreen(world.max)}.CutTo(shown.box);
    const std::string flaw = object.GetAbove<InputView>() ? "" : FlawOf(text);
    if (!flaw.empty()) Note(object, Concat(quoted, " ", flaw));
    if (const Cover* const cover = isDimmed ? nullptr : CoverOf(text, shown))
      Note(object, Concat(quoted, " is hidden in part by ", Sight::ShortPath(cover->shown.drawable->Object())));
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

    // Skip scrollbars and sliders that only show a value, because nobody needs to hit them.
    if (object.Get<Rail>() && !control.IsInteractable()) return;
    const float reach = std::min(whole.Width(), whole.Height()) + 2 * control.TouchMargin() * canvas->PixelsPerUnit();
    const float millimetres = reach / Device::Current().PixelsPerMillimetre();
    if (millimetres < kSmallestMillimetres)
      Note(object, Concat("is too small to hit: ", float(int(millimetres * 10)) / 10, " mm"));
  }

  const Box safe = Device::Current().SafeArea();
  std::vector<Seen> inFront;
  std::vector<Cover> covers;
  bool isDimmed = false;
  std::vector<const Control*> controls;
  std::vector<std::string> found;
};

bool HasLatin(const std::string& words) {
  static const std::regex latin("[A-Za-z]");
  return std::regex_search(words, latin);
}

// True if the language uses Latin letters. Its own name tells, such as "Deutsch".
bool WritesLatin(const std::string& language) {
  return HasLatin(MyLocalizationManager::Instance->GetLanguageName(language));
}

// True if the text contains a word that only English has, or if it is a text of the game that reads differently in the
// present language.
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

std::string FlawOf(const Text& subject) {
  const TextLayout& layout = subject.GetLayout();
  const ShapedText& text = layout.Text();
  const std::vector<TextLayout::Line>& lines = layout.Lines();
  if (layout.IsCut()) return "is cut";
  for (size_t i = 0; i + 1 < lines.size(); ++i) {
    const int end = lines[i].end;
    if (end == 0 || text.letters[end - 1].breakAfter == ShapedText::Break::Forced) continue;
    if (text.letters[end - 1].breakAfter == ShapedText::Break::Never) return "breaks inside a word";
    const auto holdsOneLetter = [&](const TextLayout::Line& line) {
      const std::u32string_view codes =
          std::u32string_view(text.markup.codes).substr(line.begin, line.end - line.begin);
      return std::ranges::count_if(codes,
                                   [](char32_t code) { return code != ' ' && !ShapedText::IsPunctuation(code); }) == 1;
    };
    if (holdsOneLetter(lines[i]) || holdsOneLetter(lines[i + 1])) return "has a line with a single letter";
    if (text.letters[end - 1].insidePhrase) return "breaks inside a phrase";
  }
  return "";
}

std::vector<std::string> FindBlemishes() { return Inspection().Run(); }

std::vector<std::string> FindUntranslated() {
  static const std::regex ownWords(
      "name|slogan|words|sender|description|typed|value|game|playerId|version|wish|sentence|buyer", std::regex::icase);
  static const std::regex everywhere(
      R"(Cinnamon Manor|Google|Apple|Facebook|Messenger|US\$|\b(VIP|ID|NEW|SNS|UTC|OK|VS|DL|Lv)|[xXTL](?![a-z]))");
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
  // Finds four or more digits in a row, but not the year of a date.
  static const std::regex unstyled(R"((^|[^\d/.\-])\d{4,}(?![\d/.\-]|年))");
  // Objects with these names show a player's id, which isn't an amount.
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
