/*
 * Turns a mission into the text, picture, points and progress bar of a card. Write does the shared
 * work and picks title and picture by the mission's type; WriteDaily calls it and then sets the
 * background for a daily or a premium daily task. Nothing is remembered from one card to the next.
 */
#include "events/almanac/view/mission_cards.h"

#include <algorithm>

#include "catalog/board_item_database.h"
#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/missions_database.h"
#include "toolkit/localized_text.h"
#include "toolkit/number_formatter.h"
#include "toolkit/view/localization.h"

namespace {

using Mission = ZidezadePassMissionInstance;
using MissionType = ZidezadePassMissionType;

// Earning or spending matters only for the two currencies. A type without a case of its own gets
// the monthly title.
const char* TermOf(const Mission& mission) {
  const bool earns = mission.transactionType == TransactionType::Earn;
  switch (mission.missionType) {
    case MissionType::ItemMerge:
      return "Main/season_pass_daily_mission_type1_title";
    case MissionType::Order:
      return "Main/season_pass_daily_mission_type2_title";
    case MissionType::HardCurrency:
      return earns ? "Main/season_pass_daily_mission_type3_earn_HC_title"
                   : "Main/season_pass_daily_mission_type3_spend_HC_title";
    case MissionType::SoftCurrency:
      return earns ? "Main/season_pass_daily_mission_type3_earn_SC_title"
                   : "Main/season_pass_daily_mission_type3_spend_SC_title";
    default:
      return "Main/season_pass_monthly_mission_title";
  }
}

}  // namespace

// No language needs a plural for "8 × Tomato".
std::string MissionCardWriter::DescriptionOf(const Mission& mission) const {
  const LocalizedText title(texts_, TermOf(mission));
  // Only item merges keep the number out of the title and put it on a second line. A requirement
  // of 12 with spriteId 7 looks up "Main/item_7_name" and writes "12 × " before that name; the
  // other types format the number into the title for the current language.
  if (mission.missionType != MissionType::ItemMerge) {
    return title.Format(ToLocalizedThousandString(mission.requirement, texts_.CurrentLanguage()));
  }
  const std::string name =
      texts_.GetTranslation("Main/item_" + std::to_string(mission.spriteId) + "_name");
  return title.Value() + "\n" + std::to_string(mission.requirement) + " × " + name;
}

std::string MissionCardWriter::PictureOf(const Mission& mission) const {
  return mission.missionType == MissionType::ItemMerge
             ? pictures_.GetById(mission.spriteId)
             : looks_.GetIconMissionVisualByMissionType(mission.missionType);
}

void MissionCardWriter::Write(const Mission& mission, ZidezadePassMissionCardUIView& card) const {
  constexpr float kRoom = 88;
  const bool isItem = mission.missionType == MissionType::ItemMerge;
  card.descriptionText->SetText(DescriptionOf(mission));
  if (!mission.isMonthlyMission) {
    // Tries the styles in this order and stops at the first in which the text is at most kRoom
    // high. If none fits, the last one stays. The text must be set before this, because its size
    // is what is measured. Monthly cards keep the style that they have.
    for (const char* style : {"task", "task-small", "task-smallest"}) {
      card.descriptionText->SetStyle(style);
      if (card.descriptionText->PreferredSize().y <= kRoom) break;
    }
  }
  card.itemImage->SetSprite(PictureOf(mission));
  card.pointsText->SetText(std::to_string(mission.pointsRewarded));
  // A requirement of 0 gives a bar from 0 to 1 and so avoids an empty range. The bar stops at full
  // while the label shows the plain numbers: 7 of 5 fills the bar and reads "7/5".
  const int steps = std::max(1, mission.requirement);  // one of none is done with the first
  card.progressFillBar->UpdateSlider(static_cast<float>(std::min(mission.progress, steps)),
                                     static_cast<float>(steps));
  card.progressFillBar->SetText(std::to_string(mission.progress) + "/" +
                                std::to_string(mission.requirement));
  // A card may come without this frame.
  if (card.itemFrame) card.itemFrame->SetActive(isItem);
}

void MissionCardWriter::WriteDaily(const Mission& mission,
                                   ZidezadePassMissionCardUIView& card) const {
  using enum ZidezadePassMissionVisualFormat;
  Write(mission, card);
  card.background->SetSkin(
      looks_.GetBaseMissionVisualByFormatType(mission.isPremiumMission ? PremiumDaily : Daily));
}
