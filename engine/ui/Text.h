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

// A field that names a style of the theme. An unknown name is reported as a fault.
struct StyleName {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const { return name; }

  std::string name;
};

// Shows a text in its widget's Rect, in any script. A Rect without a size becomes as large as the text. On a world
// object, scale the object down, or set "size" in world units.
//
// Tags: <b> <i> <u> <s> <color=#rrggbb> <color=stress> <size=120%> <size=40> <link=id>, each with its closing tag;
// <br>, <sprite=3> (a number from the theme's "pictures") and <sprite=item/coin>. Unknown and unclosed tags are shown
// as they are written.
//
// Fields: "text", "style", "plain", "visible", and all fields of a style (see Theme.h), which then count for this text
// only. SetColor of the Drawable sets the colour of the letters, without their outline and shadow. Until then, the
// style decides.
class Text final : public Drawable, public LayoutElement, private StyleChanges {
 public:
  static constexpr int kAll = -1;

  static void Describe(Description<Text>& type);

  Text();
  ~Text() override;

  // The text may have tags. "@Lives" is a text key. Setting the same text again costs nothing.
  void SetText(std::string_view text);
  // Shows the text exactly as it is written, without tags and text keys. Always use this for names, slogans and
  // messages of players.
  void SetPlain(std::string_view text);
  // Shows the translation of a text key, which is given without "@". Fills in the values like Format, also when the
  // language changes later.
  template <class... Values>
  void SetTerm(std::string_view term, const Values&... values) {
    SetTermList(term, {FormatValue(values)...});
  }
  void SetTermList(std::string_view term, std::vector<FormatValue> values);

  // The text after translation and with all values, still with its tags.
  const std::string& GetText() const;
  // The text as it was set: "@Lives" for a text key.
  const std::string& Source() const { return source; }
  // What the player reads, without tags and pictures. Includes what is cut off or not typed out yet.
  std::string Shown() const;

  // Changes the font, outline, shadow and everything else to those of another style. What was set on this text itself
  // stays.
  void SetStyle(std::string_view name);
  const std::string& GetStyleName() const { return styleName.name; }
  // The style, with the changes of this text.
  const TextStyle& Style() const;
  void SetSize(float units);
  // The text shrinks between these two sizes until it fits into its box. 0, 0 turns this off.
  void SetFit(float least, float most);
  void SetAlign(TextAlign where);
  void SetWrap(bool on);
  void SetOverflow(TextOverflow manner);
  // Takes a name from the theme's "fonts".
  void SetFont(std::string_view name);
  // These two change only the colour. A text without an outline or shadow gets one of the usual size.
  void SetOutlineColor(Color color);
  void SetShadowColor(Color color);

  // For a text that is typed out: draws only the first `count` characters. Each is already at its place in the whole
  // text. Tags don't count, and a picture counts as one character. If you set another text, the number stays.
  void SetVisible(int count) { visible = count; }
  int Visible() const { return visible < 0 ? Length() : std::min(visible, Length()); }
  int Length() const;

  // `effect(GlyphPose&)` can move, turn and colour each letter. It is called for every visible character each time the
  // text is drawn, so it must not change anything else.
  template <class O, class F>
  void SetGlyphEffect(const O& owner, F effect) {
    glyphEffect = {owner, std::move(effect)};
  }
  template <class F>
  void SetGlyphEffect(F effect) {
    SetGlyphEffect(this, std::move(effect));
  }

  // Returns the id of the link at a point in the world, such as Touch::World. The id is the text after "link=" in
  // <link=id>, without double quotes.
  std::optional<std::string> LinkAt(Vec2 worldPoint) const;
  // Returns the middle of the link's first letter, in the world.
  std::optional<Vec2> LinkPoint(std::string_view id) const;

  // Returns the size that the text needs if it doesn't shrink, with lines of at most `width`. An empty text needs no
  // room.
  Vec2 PreferredSize(float width = kUnbounded) const override;
  // The size of the letters after the text has shrunk to fit.
  float ShownSize() const;
  int LineCount() const;
  // The box around the lines, in the object's space. It is only as high as the letters: the extra room between lines is
  // left out above the first line and below the last.
  Box TextBounds() const;
  // True if a part of the text is left out, or sticks out of the Rect.
  bool IsCut() const;
  // Returns the characters of the text that are in no font.
  std::string MissingGlyphs() const;
  bool HasMissingGlyphs() const { return !MissingGlyphs().empty(); }
  // The lines, letters and places for the caret. Valid until the text or its Rect changes.
  const TextLayout& GetLayout() const;
  Rect& GetRect() const;

  // Looks up the text key and the style again. Terms::Changed calls this.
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

  // The colour that came from the style. If the Drawable has another one, somebody has chosen it, and a new style must
  // not replace it.
  Color styleColor;
  mutable std::optional<TextStyle> style;
  mutable std::optional<std::string> translated;
  mutable std::unique_ptr<Work> work;
  mutable Ref<Rect> rect;
};
