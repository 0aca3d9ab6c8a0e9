#pragma once

#include <memory>

class ITutorialSubStep;
class Scope;
struct TutorialSubStepSettings;

// It uses `settings` and what it finds in `screens`; both must outlive it.
std::shared_ptr<ITutorialSubStep> MakeTutorialSubStep(const TutorialSubStepSettings& settings,
                                                      Scope& screens);
