#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Drawable;
class Image;

// Base class for small changes to a character that can be undone. CharacterComponentActions performs or reverts them as
// the story goes on.
class BaseCharacterAction : public Component {
 public:
  virtual void PerformAction() = 0;
  // Does nothing before the first PerformAction.
  virtual void RevertAction() = 0;

 protected:
  bool isActionPerform = false;
};

// Switches a component on or off.
class CharacterActionBehaviorOnOffState final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionBehaviorOnOffState>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<Component> objectTOOnOff;
  bool stateToChange = false;
};

// Switches an object on or off.
class CharacterActionObjectOnOffState final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionObjectOnOffState>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<GameObject> objectTOOnOff;
  bool stateToChange = false;
};

// Doesn't change anything, in spite of its name.
class CharacterActionSizeChange final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionSizeChange>& type);
  void PerformAction() override { isActionPerform = true; }
  void RevertAction() override {}

 private:
  Ref<GameObject> _objectToPerformAction;
  Vec3 _newSize;
  Vec3 _defaultSize;
};

// Replaces the sprite of an Image.
class CharacterActionTextureChange final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterActionTextureChange>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<Image> skinnedMeshRenderer;
  SpritePtr newMaterial;
  SpritePtr oldMaterial;
};

// Changes the sorting order of anything that is drawn.
class CharacterRenderQueueChange final : public BaseCharacterAction {
 public:
  static void Describe(Description<CharacterRenderQueueChange>& type);
  void PerformAction() override;
  void RevertAction() override;

 private:
  Ref<Drawable> skinnedMeshRenderer;
  int newRenderQueue = 0;
  int oldRenderQueue = 0;
};
