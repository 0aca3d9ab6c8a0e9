#pragma once

#include "base/enum_names.h"

// The layers of the screen. Their order from back to front is not that of their numbers: it stands
// in assets/UI/CanvasSortingOrderSettings.json.
enum class CanvasId {
  World,
  PersistentUI,          // bottom bar and badges
  PersistentUIOverlays,  // the top bar
  PersistentUIPopups,    // popups behind the top bar
  FullscreenUI,          // the board
  WorldSpaceUI,          // markers on the map
  FullscreenUIOverlays,  // what flies over all screens
  UIParticles,
  PersistentUIOverlayText,  // toasts
  ItemEarned,
  AdBadges,
  IAPOverlay,
  ItemEarnedCard,
  CloudSaveConflict,
  ItemEarnedParticles,
  LoadingScreen,
  Transition,  // the fade to black
  ReactionBubble,
  ReactionText,
  CutsceneCompanion,
  CutsceneRaycastBlocker,
  CutsceneHUDControls,
  FullscreenUIEffects,
  LevelUpFeedbackBackground,
  LevelUpFeedbackParticles,
  LevelUpFeedbackContent,
  LoadingScreenPopups,  // alerts
  FullscreenUIOverlaysEffects = 30,
  Animatic,
  PersistentUIPopupOverlays,  // popups that cover the top bar
  FullscreenOverItemEarned,
};

template <>
struct EnumNames<CanvasId> {
  using enum CanvasId;
  static constexpr EnumName all[] = {
      {"World", World},
      {"PersistentUI", PersistentUI},
      {"PersistentUIOverlays", PersistentUIOverlays},
      {"PersistentUIPopups", PersistentUIPopups},
      {"FullscreenUI", FullscreenUI},
      {"WorldSpaceUI", WorldSpaceUI},
      {"FullscreenUIOverlays", FullscreenUIOverlays},
      {"UIParticles", UIParticles},
      {"PersistentUIOverlayText", PersistentUIOverlayText},
      {"ItemEarned", ItemEarned},
      {"AdBadges", AdBadges},
      {"IAPOverlay", IAPOverlay},
      {"ItemEarnedCard", ItemEarnedCard},
      {"CloudSaveConflict", CloudSaveConflict},
      {"ItemEarnedParticles", ItemEarnedParticles},
      {"LoadingScreen", LoadingScreen},
      {"Transition", Transition},
      {"ReactionBubble", ReactionBubble},
      {"ReactionText", ReactionText},
      {"CutsceneCompanion", CutsceneCompanion},
      {"CutsceneRaycastBlocker", CutsceneRaycastBlocker},
      {"CutsceneHUDControls", CutsceneHUDControls},
      {"FullscreenUIEffects", FullscreenUIEffects},
      {"LevelUpFeedbackBackground", LevelUpFeedbackBackground},
      {"LevelUpFeedbackParticles", LevelUpFeedbackParticles},
      {"LevelUpFeedbackContent", LevelUpFeedbackContent},
      {"LoadingScreenPopups", LoadingScreenPopups},
      {"FullscreenUIOverlaysEffects", FullscreenUIOverlaysEffects},
      {"Animatic", Animatic},
      {"PersistentUIPopupOverlays", PersistentUIPopupOverlays},
      {"FullscreenOverItemEarned", FullscreenOverItemEarned},
  };
};
