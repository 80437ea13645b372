#pragma once

#include <map>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"
#include "game/shell/helpers/DoubleTap.h"

class Animator;
class ChatBaseElement;
class Image;
class MansionChatArea;
class NextElement;
class SpeakerImage;

// The window in which all dialogues are shown. It shows a line, waits for a tap, and lets all speakers leave at the
// end.
class MansionChatWindow : public Component {
 public:
  class Factory : public Tracked {
   public:
    // Returns the scene's window. Creates it at the first call.
    MansionChatWindow& Create();

   protected:
    virtual std::string_view TemplatePath() const { return _ResourcePath; }

   private:
    Ref<MansionChatWindow> _activeWindow;
  };

  static constexpr char _ResourcePath[] = "Dialog/DialogWindow";
  // The window that was created last.
  static inline Ref<MansionChatWindow> Instance;

  static void Describe(Description<MansionChatWindow>& type);
  // Ends the dialogue that is on the screen. Returns false if there is none.
  static bool SkipIfShown();

  // Shows one line. A tap calls `next`, or ends the dialogue if `next` is empty. `end` is called when everything has
  // left the screen.
  void Init(const ::Speech& speech, std::string_view dialogId, Callback<> next, Callback<> end);
  void Show();
  void Initiate() { Show(); }
  // Ends the dialogue, whichever line is shown.
  void Skip() { Close(_endCallback); }
  void Close(Callback<> callback);
  void SetDarkImage(bool shown);
  // Shows a thing that the line mentions, a template in Dialog/Things/. If the same thing is shown already, it stays.
  // An empty name takes it away.
  void ShowThing(const std::string& name);
  // Dims only the half of the screen on this side. Side::None ends that.
  void DarkenHalf(Side half);
  void ShowBlackScreen();
  virtual void HideBlackScreen();

  void OnCreated() override;
  // These two lower the music while a dialogue is shown. Otherwise it would drown the sound of the typing.
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<MansionChatArea> Speech;
  Ref<NextElement> NextButton;
  std::vector<Ref<SpeakerImage>> speakers;
  std::map<Side, Ref<SpeakerImage>> speakerDic;
  Ref<GameObject> Things;
  Ref<Image> DarkImg;
  // True when all speakers have left, or have had enough time to leave.
  bool IsCompleted = false;

 protected:
  virtual void Register() { Instance = this; }
  virtual void FillSlots(const ::Speech& speech);
  virtual void HideInBetweenCharacter();

 private:
  void SortLayers();
  void AwaitTap();
  void KeepGuestBehindBox();
  void OnTap();
  void StartExit(const Callback<>& end);
  Routine WaitAndExit(Callback<> end);

  Ref<GameObject> Canvas;
  Ref<GameObject> thing;
  std::string thingName;
  // Shows the dialogue's id to developers. The component that does so is in game/devtools, which this folder can't
  // include. It is therefore called by the name of its operation, "SetText".
  Ref<GameObject> DebugTitle;
  Ref<Animator> DialogueBlackScreen;
  std::vector<Ref<ChatBaseElement>> Elements;
  Side _mode = Side::None;
  Callback<> _callback;
  Callback<> _endCallback;
  std::string _dialogId;
  Running waitAndExit;
  Tween darkFade;
  Ref<Image> HalfDarkImg;
  Tween halfFade;
  size_t _speakerActionPerformedCount = 0;
  // Ignores the second tap of a double tap. The first tap has shown the next line. If that line is short, it is already
  // complete, and the second tap would remove it unread.
  DoubleTap doubleTap;
  bool isLeaving = false;
};
