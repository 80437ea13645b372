#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/text/GlyphPose.h"
#include "engine/draw/text/Utf8.h"
#include "engine/json/Format.h"
#include "engine/objects/Callback.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/StyleChanges.h"

class Rect;
class TextLayout;

// The name of a style of the theme, as a field; an unknown one is complained of.
struct StyleName {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const { return name; }

  std::string name;
};

// A text in its widget's Rect, in any script and given in logical order. A Rect without a size follows the text. On a
// world object, scale the object down or give a "size" in world units.
//
// Tags: <b> <i> <u> <s> <color=#rrggbb> <color=stress> <size=120%> <size=40> <link=id>, each with its closing tag;
// <br>, <sprite=3> (of the theme's "pictures") and <sprite=item/coin>. Unknown and unclosed ones show as written.
//
// Fields: "text", "style", "plain", "visible", and those of a style (see Theme.h), which then hold for this text
// alone. The Drawable's colour is that of the letters' faces: the style's, until it is given another.
class Text final : public Drawable, public LayoutElement, private StyleChanges {
 public:
  static constexpr int kAll = -1;

  static void Describe(Description<Text>& type);

  Text();
  ~Text() override;

  // With tags; "@Lives" is a term. Setting what it shows already costs nothing.
  void SetText(std::string_view text);
  // Shows everything as written. Names, slogans and messages of players always go through this.
  void SetPlain(std::string_view text);
  // The term (without "@"), filled as by Format, now and after every change of language.
  template <class... Values>
  void SetTerm(std::string_view term, const Values&... values) {
    SetTermList(term, {FormatValue(values)...});
  }
  void SetTermList(std::string_view term, std::vector<FormatValue> values);

  // Translated and filled, with its tags.
  const std::string& GetText() const;
  // As it was given: "@Lives" for a term.
  const std::string& Source() const { return source; }
  // What a player reads: without tags and pictures; also the part that is cut off or not yet typed out.
  std::string Shown() const;

  // Replaces font, outline, shadow and all else, but for what was set on this text itself.
  void SetStyle(std::string_view name);
  const std::string& GetStyleName() const { return styleName.name; }
  // The style with this text's own changes.
  const TextStyle& Style() const;
  void SetSize(float units);
  // Shrinks to the box between two sizes; 0, 0 is off.
  void SetFit(float least, float most);
  void SetAlign(TextAlign where);
  void SetWrap(bool on);
  void SetOverflow(TextOverflow manner);
  // A name of the theme's "fonts".
  void SetFont(std::string_view name);
  // Only the colours change; where there was none, it gets the usual width or drop.
  void SetOutlineColor(Color color);
  void SetShadowColor(Color color);

  // Types out: only the first `count` characters are drawn, each where it stands in the whole. Tags do not count, a
  // picture counts as one. It holds for the next text too.
  void SetVisible(int count) { visible = count; }
  int Visible() const { return visible < 0 ? Length() : std::min(visible, Length()); }
  int Length() const;

  // `effect(GlyphPose&)` is asked for every visible character whenever the text is drawn, so it must change nothing.
  template <class O, class F>
  void SetGlyphEffect(const O& owner, F effect) {
    glyphEffect = {owner, std::move(effect)};
  }
  template <class F>
  void SetGlyphEffect(F effect) {
    SetGlyphEffect(this, std::move(effect));
  }

  // The id of the link at a point of the world (Touch::World), as it was written but without double quotes.
  std::optional<std::string> LinkAt(Vec2 worldPoint) const;
  // The middle of the link's first letter, in the world.
  std::optional<Vec2> LinkPoint(std::string_view id) const;

  // At its full size, with lines no longer than `width`. An empty text needs nothing.
  Vec2 PreferredSize(float width = kUnbounded) const override;
  // After fitting.
  float ShownSize() const;
  int LineCount() const;
  // Around the lines as they stand, in the object's space; as high as the letters, not the line step.
  Box TextBounds() const;
  // Something is left out or sticks out of the Rect.
  bool IsCut() const;
  // The characters that no font has.
  std::string MissingGlyphs() const;
  bool HasMissingGlyphs() const { return !MissingGlyphs().empty(); }
  // Lines, letters and carets; good until the text or its Rect changes.
  const TextLayout& GetLayout() const;
  Rect& GetRect() const;

  // Looks up its term and its style again; Terms::Changed calls it.
  void Refresh();

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnCreated() override;
  void OnCopied(const Component& original) override;

 private:
  friend class Description<Text>;
  struct Work;

  void Set(std::string_view text, bool asWritten, std::vector<FormatValue> values);
  void Restyle();
  void Invalidate();
  Work& Shaped() const;
  int DrawnLetters() const;
  std::vector<GlyphPose> Poses() const;

  std::string source;
  std::vector<FormatValue> arguments;
  bool plain = false;
  StyleName styleName;
  int visible = kAll;
  Callback<GlyphPose&> glyphEffect;

  // The colour that the style last gave; while the Drawable's is the same, nobody has chosen another.
  Color styleColor;
  mutable std::optional<TextStyle> style;
  mutable std::optional<std::string> translated;
  mutable std::unique_ptr<Work> work;
  mutable Ref<Rect> rect;
};
