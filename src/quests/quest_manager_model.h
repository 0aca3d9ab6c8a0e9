#pragma once

#include "progress/quest_progress.h"

// The quests of a map.
class IQuestManagerModel : public IQuestProgress {};
