/*
 * Maps a sub-step type to the settings record that is read for it and to the class that plays it.
 * One table, kSubStepKinds, serves both ends: KindsOf hands out its records for reading JSON, and
 * MakeTutorialSubStep finds the row for settings already read and calls its maker. The maker puts
 * the settings into a small scope below that of the screens and lets it build the sub-step. Both
 * ends share RefuseSubStepType for a type without a row.
 */
#include "tutorial/view/sub_steps/sub_step_kinds.h"

#include <algorithm>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/scope.h"
#include "board_screen/item_page/item_progression_ui_view.h"
#include "events/almanac/view/almanac_views.h"
#include "map/view/looks/restoration_customization_view.h"
#include "tutorial/view/sub_steps/almanac_sub_steps.h"
#include "tutorial/view/sub_steps/analytics_sub_step.h"
#include "tutorial/view/sub_steps/dialog_sub_steps.h"
#include "tutorial/view/sub_steps/flow_sub_steps.h"
#include "tutorial/view/sub_steps/item_sub_steps.h"
#include "tutorial/view/sub_steps/merge_sub_steps.h"
#include "tutorial/view/sub_steps/press_sub_steps.h"
#include "tutorial/view/sub_steps/purchase_sub_steps.h"
#include "tutorial/view/sub_steps/shop_sub_steps.h"

namespace {

using Type = TutorialSubStepType;

// `make` is a plain function pointer, so that a row can be constexpr.
struct SubStepKind {
  Type type;
  JsonKind record;
  std::shared_ptr<ITutorialSubStep> (*make)(const TutorialSubStepSettings&, Scope&);
};

// Each has a small scope of its own, in which its constructor finds its settings.
template <class Record, class SubStep>
std::shared_ptr<ITutorialSubStep> MakeSubStepOf(const TutorialSubStepSettings& settings,
                                                Scope& screens) {
  const auto own = std::make_shared<Scope>("sub-step", &screens);
  // A cast to a reference throws std::bad_cast when the settings are not a Record, so a wrong pair
  // ends here and not inside the sub-step. The const is taken off only to enter the record in the
  // scope; it gives no leave to change it.
  auto& record = const_cast<Record&>(dynamic_cast<const Record&>(settings));
  own->AddExisting(record);
  // The same object is entered again under its base, for constructors that ask for that:
  // TutorialBuyFreeBoxSubStep takes a const TutorialSubStepSettings&, not the
  // TutorialPlainSubStepSettings of its row.
  own->AddExisting<TutorialSubStepSettings>(record);
  own->Add<SubStep>();
  // The pointer shares ownership of the scope but points at the sub-step in it, so the scope lives
  // until the last copy is gone. A bare pointer to the sub-step would let the scope die on return.
  return {own, &own->Get<SubStep>()};
}

// Record is named once and goes both to the reader and to the cast in MakeSubStepOf, so that the
// two cannot disagree. For Type::Merge a TutorialMergeSubStepSettings is read, and the cast
// expects the same.
template <class Record, class SubStep>
constexpr SubStepKind KindRow(Type type) {
  return {type, JsonKind::Of<TutorialSubStepSettings, Record>(type),
          MakeSubStepOf<Record, SubStep>};
}

// It is a named array because it serves as a template argument below: a static array may be one, a
// string literal may not.
constexpr char kNoBook[] = "Could not find an active view of ZidezadePassEventRewardTrackUIView!";

// Give a type one row only, since the search takes the first match. Records and classes may
// repeat: six Press types share TutorialPressButtonSubStep, and five reward track types share
// TutorialZidezadePassTourSubStep. A new type needs a row here before MakeTutorialSubStep will
// accept it. The order of the rows does not matter to that search.
constexpr SubStepKind kSubStepKinds[] = {
    KindRow<TutorialSendAnalyticsSubStepSettings, TutorialAnalyticsSubStep>(
        Type::TutorialCompleteAnalytics),
    KindRow<TutorialSendAnalyticsSubStepSettings, TutorialAnalyticsSubStep>(
        Type::TutorialBeginAnalytics),
    KindRow<TutorialSendAnalyticsSubStepSettings, TutorialAnalyticsSubStep>(Type::SendAnalytics),
    KindRow<TutorialPlainSubStepSettings, TutorialDialogSubStep>(Type::Dialog),
    KindRow<TutorialGiftGemsSubStepSettings, TutorialGiftGemsSubStep>(Type::GiftGems),
    KindRow<TutorialItemProgressionDialogSubStepSettings, TutorialItemProgressionDialogSubStep>(
        Type::ItemProgressionDialog),
    KindRow<TutorialMergeSubStepSettings, TutorialMergeSubStep>(Type::Merge),
    KindRow<TutorialExpectMergeSubStepSettings, TutorialExpectMergeSubStep>(Type::ExpectMerge),
    KindRow<TutorialEnableMergeHighlightSubStepSettings, TutorialEnableMergeHighlightSubStep>(
        Type::EnableMergeHighlight),
    KindRow<TutorialPlainSubStepSettings, TutorialDisableHighlightSubStep>(Type::DisableHighlight),
    KindRow<TutorialSelectItemSubStepSettings, TutorialSelectItemSubStep>(Type::SelectItem),
    KindRow<TutorialTapSourceSubStepSettings, TutorialTapSourceSubStep>(Type::TapSource),
    KindRow<TutorialPlainSubStepSettings, TutorialTapOpenChestSubStep>(Type::TapOpenChest),
    KindRow<TutorialExpectAvailableEntrySubStepSettings, TutorialExpectAvailableEntrySubStep>(
        Type::ExpectAvailableEntry),
    KindRow<TutorialGetRewardItemSubStepSettings, TutorialGetRewardItemSubStep>(
        Type::GetRewardItem),
    KindRow<TutorialPlainSubStepSettings, TutorialStoreItemSubStep>(Type::StoreItem),
    KindRow<TutorialDeliverOrderSubStepSettings, TutorialDeliverOrderSubStep>(Type::DeliverOrder),
    KindRow<TutorialPlainSubStepSettings, TutorialDeliverQuestSubStep>(Type::DeliverQuest),
    KindRow<TutorialPlainSubStepSettings, TutorialOpenBoardSubStep>(Type::OpenBoard),
    KindRow<TutorialPlainSubStepSettings, TutorialCloseBoardSubStep>(Type::CloseBoard),
    KindRow<TutorialPlainSubStepSettings, TutorialCloseWindowSubStep<ItemProgressionUIView>>(
        Type::CloseInfoWindow),
    KindRow<TutorialFreePlaySubStepSettings,
            TutorialCloseWindowSubStep<RestorationCustomizationUIView>>(
        Type::CloseRestorationWindow),
    KindRow<TutorialPressButtonSubStepSettings, TutorialPressButtonSubStep>(Type::PressEnergyView),
    KindRow<TutorialPressButtonSubStepSettings, TutorialPressButtonSubStep>(Type::PressOpenBoard),
    KindRow<TutorialPressButtonSubStepSettings, TutorialPressButtonSubStep>(
        Type::PressOrderOpenQuest),
    KindRow<TutorialPressButtonSubStepSettings, TutorialPressButtonSubStep>(
        Type::PressRestorationModeButton),
    KindRow<TutorialPressButtonSubStepSettings, TutorialPressButtonSubStep>(
        Type::PressStorageButton),
    KindRow<TutorialPressButtonSubStepSettings, TutorialPressButtonSubStep>(Type::PressShopButton),
    KindRow<TutorialPlainSubStepSettings, TutorialPressInfoButtonSubStep>(Type::PressInfoButton),
    KindRow<TutorialPressOrderInfoButtonSubStepSettings, TutorialPressOrderInfoButtonSubStep>(
        Type::PressOrderInfoButton),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialPressRestorationWorldUIButtonSubStep>(
        Type::PressWorldUIButton),
    KindRow<TutorialPlainSubStepSettings, TutorialBuyBubbleSubStep>(Type::BuyBubble),
    KindRow<TutorialPlainSubStepSettings, TutorialBuyEnergyRefillSubStep>(Type::BuyEnergyRefill),
    KindRow<TutorialBuyOpenChestSubStepSettings, TutorialBuyOpenChestSubStep>(Type::BuyOpenChest),
    KindRow<TutorialBuySourceRechargeSubStepSettings, TutorialBuySourceRechargeSubStep>(
        Type::BuySourceRecharge),
    KindRow<TutorialPlainSubStepSettings, TutorialBuyStorageSpaceSubStep>(Type::BuyStorageSpace),
    KindRow<TutorialPlainSubStepSettings, TutorialZidezadePassOpenSubStep>(Type::ZidezadePassOpen),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassEnterSubStep>(
        Type::ZidezadePassEnter),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassTourSubStep>(
        Type::ZidezadePassRewardTrackOverview),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassTourSubStep>(
        Type::ZidezadePassRewardTrackProgress),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassTourSubStep>(
        Type::ZidezadePassRewardTrackRewardUnlock),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassTourSubStep>(
        Type::ZidezadePassRewardTrackMissionTip),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassTourSubStep>(
        Type::ZidezadePassRewardTrackGoldenTicket),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassRewardCollectSubStep>(
        Type::ZidezadePassRewardTrackRewardCollect),
    KindRow<TutorialWorldUIButtonSubStepSettings, TutorialZidezadePassIAPBuySubStep>(
        Type::ZidezadePassRewardTrackIAPBuy),
    KindRow<TutorialPlainSubStepSettings, TutorialZidezadePassToastNotificationSubStep>(
        Type::ZidezadePassRewardTrackToastNotification),
    KindRow<TutorialPlainSubStepSettings,
            TutorialCloseWindowSubStep<ZidezadePassEventRewardTrackUIView, kNoBook>>(
        Type::ZidezadePassRewardTrackClose),
    KindRow<TutorialPlainSubStepSettings, TutorialBuyFreeBoxSubStep>(Type::BuyFreeBox),
    KindRow<TutorialPlainSubStepSettings, TutorialCloseShopSubStep>(Type::CloseShop),
};

// It never returns; the reference in its signature lets it stand as the third entry of the
// JsonKinds below.
const JsonKind& RefuseSubStepType(std::string_view name) {
  throw InvalidOperationError("Invalid step type. Type: " + std::string(name));
}

}  // namespace

// Only the type of the pointer counts, to pick this overload. Its value is not read, so null will
// do.
const JsonKinds& KindsOf(const TutorialSubStepSettings*) {
  // Built once, at the first call, and ahead of `table`, which is made from it.
  static const std::vector<JsonKind> records = [] {
    std::vector<JsonKind> all;
    for (const SubStepKind& kind : kSubStepKinds) all.push_back(kind.record);
    return all;
  }();
  static const JsonKinds table = {records, "type", RefuseSubStepType};
  return table;
}

std::shared_ptr<ITutorialSubStep> MakeTutorialSubStep(const TutorialSubStepSettings& settings,
                                                      Scope& screens) {
  const SubStepKind* kind = std::ranges::find(kSubStepKinds, settings.type, &SubStepKind::type);
  // The refusal throws, so the line below is never reached with the end of the table.
  if (kind == std::end(kSubStepKinds)) RefuseSubStepType(NameOf(settings.type));
  return kind->make(settings, screens);
}
