/*
 * Wires the hints into the game: view templates, remote settings, the models of the map and the
 * controllers that show them. HintsDoor hands over one function for each of these. A single table
 * ties each kind of hint to its model class and is walked twice, first to add the models to the
 * scope and then, in the manager's start step, to register them with it.
 */
#include "config/add_settings.h"

#include "base/feature.h"
#include "base/starts.h"
#include "board/board_steps.h"
#include "hints/button_hints.h"
#include "hints/cell_hints.h"
#include "hints/helper_indicator_manager.h"
#include "hints/hint_gate.h"
#include "hints/mergeable_helper_model.h"
#include "hints/view/helper_hand_controller.h"
#include "hints/view/indicator_hand_controller.h"
#include "hints/view/indicator_hand_view.h"
#include "hints/view/merge_hint_controllers.h"
#include "hints/view/tap_indicator_controller.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

// Stands for a model class, which a row cannot hold as a type: one function adds it to a scope,
// the other fetches it as its interface.
struct HintKindRow {
  HelperIndicatorType type;
  void (*add)(Scope&);
  IHelperModel& (*get)(Scope&);
};

// The lambdas capture nothing, so they convert to plain function pointers and the table can be
// constexpr. Model must derive from IHelperModel for the returned reference to convert.
template <class Model>
constexpr HintKindRow HintKind(HelperIndicatorType type) {
  return {type, [](Scope& map) { map.Add<Model>(); },
          [](Scope& map) -> IHelperModel& { return map.Get<Model>(); }};
}

// A kind without a row here gets no model in the manager. The order of the rows has no say in
// which hint wins; that comes from helpersPriority and the manager's list for the map.
constexpr HintKindRow kHintKinds[] = {
    HintKind<OpenBoardIndicatorModel>(HelperIndicatorType::OpenBoard),
    HintKind<CollectibleIndicatorModel>(HelperIndicatorType::Collectibles),
    HintKind<ChestLockedIndicatorModel>(HelperIndicatorType::LockedChest),
    HintKind<QuestIndicatorModel>(HelperIndicatorType::QuestCompleted),
    HintKind<RewardItemIndicatorModel>(HelperIndicatorType::RewardItem),
    HintKind<TemporarySourceTapIndicatorModel>(HelperIndicatorType::TemporarySourceTap),
    HintKind<MergeableHelperModel>(HelperIndicatorType::Merge),
    HintKind<PermanentSourceTapIndicatorModel>(HelperIndicatorType::PermanentSourceTap),
    HintKind<InventoryStoreHelperModel>(HelperIndicatorType::InventoryStorage),
    HintKind<EmergencyCollectModel>(HelperIndicatorType::EmergencyCollection),
    HintKind<SuperChargeHelperModel>(HelperIndicatorType::SuperCharge),
};

void InstallHintViews(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<IndicatorHandView>("IndicatorHandView");
  templates.Register<ItemTapIndicatorView>("ItemTapIndicatorView");
}

void InstallHintSettings(Scope& services) {
  AddSettings<RemoteHelperIndicatorSettings>(services);
  AddSettings<RemoteHelperPrioritySettings>(services);
  AddSettings<RemoteMergeHelperSettings>(services);
}

void InstallHintModels(Scope& map) {
  map.Add<HelperConditionTracker>();
  map.Add<HelperIndicatorManager>();
  map.Add<HintGate>();
  map.Add<MergeSuggestions>();
  for (const HintKindRow& kind : kHintKinds) kind.add(map);

  map.Get<Starts>().Add<HelperIndicatorManager>([](Scope& scope) {
    auto& manager = scope.Get<HelperIndicatorManager>();
    // Registers the models before Initialize, as a check that meets a listed kind without one logs
    // an error and skips it.
    for (const HintKindRow& kind : kHintKinds) manager.Add(kind.type, kind.get(scope));
    manager.Initialize();
  });

  // Besides being asked like the other models, the merge model follows the board: it is
  // initialized at the load stage, and its feature is switched on at opening and off at closing.
  BoardSteps& steps = map.Get<BoardSteps>();
  steps.Add<MergeableHelperModel>(BoardStage::Load, [](auto& hint, auto&) { hint.Initialize(); });
  steps.Add<MergeableHelperModel>(BoardStage::Open,
                                  [](auto& hint, auto&) { hint.SetFeatureEnabled(true); });
  steps.Add<MergeableHelperModel>(BoardStage::Close,
                                  [](auto& hint, auto&) { hint.SetFeatureEnabled(false); });
}

// Adds a presenter and has the start step join it to its place among the board's presenters. The
// lambda copies place, as it may run after this call has returned.
template <class Presenter>
void AddMergeHintPresenter(Scope& map, BoardPresenterId place) {
  map.Add<Presenter>();
  map.Get<Starts>().Add<Presenter>(
      [place](Scope& scope) { scope.Get<BoardPresenters>().Join(place, scope.Get<Presenter>()); });
}

void InstallHintControllers(Scope& map) {
  // The hand and the tap mark share this one container.
  Object& container = map.Get<PersistentUIView>().IndicatorHandContainer();
  RegisterComponentInResources<IndicatorHandView>(map, "Hints/Hand", container);
  RegisterComponentInResourcesLazy<ItemTapIndicatorView>(map, "Hints/TapMark", container);
  map.Add<IndicatorHandController>();
  map.Add<HelperHandController>();
  map.Add<TapIndicatorController>();
  // Both presenters are installed, because the manager chooses between bounce and hand anew for
  // each merge hint.
  AddMergeHintPresenter<MergeableHelperBounceAnimationController>(
      map, BoardPresenterId::MergeHelperBounce);
  AddMergeHintPresenter<MergeableHelperHandAnimationController>(map,
                                                                BoardPresenterId::MergeHelperHand);
}

}  // namespace

// The one function here that other files can call, as the rest is in the unnamed namespace. The
// initializers must keep the order in which Feature declares its members.
Feature HintsDoor() {
  return {.application = InstallHintViews,
          .services = InstallHintSettings,
          .mapModels = InstallHintModels,
          .mapUiControllers = InstallHintControllers};
}
