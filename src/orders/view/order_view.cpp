/*
 * Fills, lays out and animates one order card, which is used again for later orders. Restore
 * prepares the item slots and clears the traces of the last clip; the setters for rewards,
 * portrait and description each end in Arrange, which decides the card's width. The clock must be
 * set before them, because Arrange and SetState read whether it is active. SetState then chooses
 * the look and shrinks the rewards and badges to fit that width. When the strip is arranged,
 * GlideToPlace shifts an inner slider to where the card stood, and Update lets that offset die
 * away.
 */
#include "orders/view/order_view.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "base/frame_clock.h"
#include "platform/engine/input/input.h"
#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/closeable_ui.h"

namespace {

constexpr float kNarrowCardWidth = 168;  // two items; four cards and a glimpse fit the strip
constexpr float kWideCardWidth = 212;    // for a text, or for three rewards
constexpr float kCardSlotDistance = 79;
constexpr float kFaceScaleBesideItem = 0.86f;
constexpr Vec2 kFacePlace = {0, 116};  // of its shoulders
constexpr Vec2 kFacePlaceBesideItem = {-40, 119};
constexpr float kTimedFaceScale = 0.78f;  // a clock lies above it all
constexpr Vec2 kTimedFacePlace = {0, 134};
constexpr Vec2 kTimedFacePlaceBesideItem = {-38, 139};
constexpr float kTimedItemsScale = 0.93f;
constexpr float kRewardsMargin = 13;              // on both sides
constexpr Vec2 kOutlineAroundRewards = {28, 52};  // beyond their width, and high
constexpr Vec2 kOutlineAroundButton = {14, 86};
constexpr float kItemsPlace = 160;
constexpr float kTimedItemsPlace = 167;
constexpr float kCardGlideRate = 16;  // of the way that is left, in a second
constexpr Color kWaitingStarColor = {0.94f, 0.54f, 0.11f, 1};
constexpr Color kReadyStarColor = {0.42f, 0.75f, 0.25f, 1};

// Makes rows that share this room smaller, if they need more.
void Fit(std::initializer_list<Object*> rows, float room) {
  float wanted = 0;
  for (Object* row : rows) wanted += row->Get<LayoutGroup>()->MeasureContent(Axis::X).preferred;
  // All rows get the same scale: if they want 100 and 140 in a room of 180, it is 180 / 240 =
  // 0.75. If they want nothing, the division by zero gives infinity for a positive room, and the
  // scale stays 1.
  const float scale = std::min(1.0f, room / wanted);
  for (Object* row : rows) row->scale = {scale, scale};
}

}  // namespace

void OrderView::Restore(int orderId, int itemCount) {
  orderId_ = orderId;
  // There are skins for one to three items, so an order of four uses the third.
  border_->SetSkin("order-border-" + std::to_string(std::clamp(itemCount, 1, 3)));

  const size_t known = items_->Children().size();
  ShowChildren(*items_, itemCount, "Orders/OrderSlot");
  // Only slots made just now are subscribed to. Earlier ones keep their subscription from the
  // orders before, and a second one would raise each click twice.
  for (size_t i = known; i < items_->Children().size(); ++i) {
    const auto* slot = items_->Children()[i]->Get<OrderItemView>();
    Listen(slot->OnClick.Subscribe([this](int itemId) { OnItemClicked.Raise(itemId); }));
  }
  // A slot that is used again still has the state of the last order's item.
  for (OrderItemView* slot : Items()) slot->SetState(OrderItemView::State::Missing);
  ResetState();
}

void OrderView::SetRewardCount(int count) {
  const auto known = static_cast<int>(rewards_->Children().size());
  ShowChildren(*rewards_, count, "Orders/OrderReward");
  for (int place = known; place < std::ssize(rewards_->Children()); ++place) {
    const auto* reward = rewards_->Children()[place]->Get<OrderRewardView>();
    // The place is captured by value. It stays right because ShowChildren only appends and hides,
    // so a reward keeps its index.
    Listen(reward->OnInfoClick().Subscribe([this, place] { OnRewardInfoClicked.Raise(place); }));
  }
  Arrange();
}

void OrderView::SetPortraitSprite(std::string_view sprite) {
  portrait_->SetSprite(sprite);
  description_->GetObject().SetActive(false);
  border_->GetObject().SetActive(false);
  Arrange();
}

void OrderView::SetDescriptionText(std::string_view text) {
  portrait_->SetSprite("");
  description_->SetText(text);
  description_->GetObject().SetActive(true);
  border_->GetObject().SetActive(true);
  Arrange();
}

void OrderView::SetTimerText(std::string_view text) {
  timer_->SetActive(!text.empty());
  timerText_->SetText(text);
}

// Each is made once and kept for the next order.
void OrderView::SetAdditionalBadges(const OrderedMap<int, BadgeSetup>& badges) {
  // All are hidden first, so a badge whose id is absent from the new map, or whose setup is
  // skipped below, does not linger from the last order.
  for (const auto& [id, view] : additionalBadges_) view->GetObject().SetActive(false);
  for (const auto& [id, setup] : badges) {
    if (!setup.badge) continue;
    if (!additionalBadges_.Contains(id)) {
      const bool isBoardEvent = setup.badge->type == AdditionalBadgeType::BoardEvent;
      // Template and container are settled when an id first appears. Later setups with the same id
      // change only its activity, text and icon.
      additionalBadges_[id] = Service<Templates>().Create<CardAdditionalBadgeUIView>(
          setup.badge->view, isBoardEvent ? *boardEventReward_ : *mergeEventBadge_);
    }
    CardAdditionalBadgeUIView& badge = *additionalBadges_.At(id);
    badge.GetObject().SetActive(setup.activeState);
    badge.SetText(setup.text);
    badge.SetIcon(setup.badge->icon);
  }
}

void OrderView::SetPacks(const std::vector<std::string>& sprites) {
  ShowChildren(*packs_, static_cast<int>(sprites.size()), "Orders/OrderPack");
  for (size_t i = 0; i < sprites.size(); ++i) {
    packs_->Children()[i]->Get<Image>()->SetSprite(sprites[i]);
  }
}

void OrderView::SetState(State state, bool isSpecial) {
  const bool isReady = state == State::Ready;
  // A delivered order stays green but loses the buttons and the glow, which belong to Ready alone.
  const bool isGreen = state != State::InProgress;
  // The first match wins: green goes before special, and special before timed, so a special order
  // with a clock looks special until it is ready.
  background_->SetSkin(isGreen              ? "order-ready"
                       : isSpecial          ? "order-special"
                       : timer_->IsActive() ? "order-timed"
                                            : "panel");
  complete_->GetObject().SetActive(isReady);
  wholeCard_->GetObject().SetActive(isReady);
  glow_->SetActive(isReady);
  sparkles_->SetActive(isReady && !isSpecial);
  specialOutline_->SetActive(isSpecial);
  specialOutline_->size = isReady ? kOutlineAroundButton : kOutlineAroundRewards;

  stars_->SetActive(isSpecial);
  for (Image* star : stars_->Collect<Image>()) {
    star->SetTint(isGreen ? kReadyStarColor : kWaitingStarColor);
  }
  const std::vector<OrderRewardView*> rewards = Rewards();
  for (OrderRewardView* reward : rewards) reward->SetLook(isReady, rewards.size() > 1);
  // Comes last, because SetLook changes the icon sizes and text styles that determine how much
  // width the rewards want.
  FitIntoWidth();
}

void OrderView::SetDebugDifficultyText(std::string_view text) {
  debugDifficulty_->GetObject().SetActive(!text.empty());
  debugDifficulty_->SetText(text);
}

// Undoes whatever a clip has left behind.
void OrderView::ResetState() {
  // Stopped first, so that the clip does not write over the values restored below.
  animation_->Stop();
  body_->at = {};
  // This also ends Conceal. Play passes through here, so a concealed card stays hidden only until
  // its first clip.
  body_->opacity = 1;
  for (Object* part : {body_.Get(), pay_.Get(), glow_.Get()}) part->scale = {1, 1};
  for (const auto& sparkle : sparkles_->Children()) sparkle->scale = {1, 1};
}

void OrderView::PlayReadyToCompleteIdleAnimation() {
  // The start clip is left to finish, and nothing is queued behind it: the caller has to ask again
  // afterwards.
  if (animation_->IsPlaying("OrderReadyToCompleteStart")) return;
  if (!animation_->IsPlaying("OrderReadyToCompleteIdle")) Play("OrderReadyToCompleteIdle");
}

void OrderView::GlideToPlace() {
  const float place = GetObject().at.x;
  if (place_ && *place_ != place) {
    // A card laid out at 100 after standing at 300 gets an offset of +200 and is drawn where it
    // was. The offset is added, not set, so a card that is still gliding goes on without a jump.
    slider_->at.x += *place_ - place;
    // Who moves up passes in front of those who make room for him.
    slider_->SetLayer(slider_->at.x > 0 ? std::optional(LayerDrawnIn(GetObject()) + 1)
                                        : std::nullopt);
    SetUpdating(true);
  }
  // On the first arrangement after the card was enabled there is no earlier place, so it is only
  // remembered and nothing glides.
  place_ = place;
}

void OrderView::WaitUntilSeen() { Service<Input>().MarkNew(GetObject()); }

// Until then a tap would cost an order that nobody has meant.
bool OrderView::Costs() const { return !Service<Input>().CanHaveBeenSeen(GetObject()); }

void OrderView::SetInteractable(bool isInteractable) {
  complete_->SetInteractable(isInteractable);
  wholeCard_->SetInteractable(isInteractable);
  rewards_->isInteractable = isInteractable;  // a chest tells what may be in it
}

void OrderView::SetItemInfoButtonInteractable(bool isInteractable) {
  for (OrderItemView* slot : Items()) slot->SetInteractable(isInteractable);
}

void OrderView::OnCreated() {
  const auto complete = [this] { OnCompleteButtonClicked.Raise(); };
  Listen(complete_->OnClick.Subscribe(complete));
  // The button and the whole card raise the same event, so listeners cannot tell which was tapped.
  Listen(wholeCard_->OnClick.Subscribe(complete));
}

// The portraits take turns to shimmer.
void OrderView::OnEnabled() {
  constexpr double kSecondsApart = 1.7;
  shimmer_->Play();
  // The card at index 3 starts 5.1 seconds in; fmod brings that back into the clip, to 1.1 if the
  // clip lasts 4 seconds.
  shimmer_->SetTime(std::fmod(kSecondsApart * GetObject().SiblingIndex(), shimmer_->Length()));
}

void OrderView::OnDisabled() {
  // Forgets the place, so a card that is shown again does not glide in from where it last stood.
  place_.reset();
  if (slider_) RestInPlace();
}

void OrderView::Update() {
  const auto seconds = static_cast<float>(Service<FrameClock>().DeltaTime());
  // Exponential decay makes the glide independent of the frame rate: after 0.1 seconds about a
  // fifth of the way is left, however many frames that took.
  slider_->at.x *= std::exp(-kCardGlideRate * seconds);
  // The decay never reaches zero by itself, so the last half unit is skipped and updating can
  // stop.
  if (std::abs(slider_->at.x) > 0.5f) return;
  RestInPlace();
  SetUpdating(false);
}

void OrderView::RestInPlace() {
  slider_->at.x = 0;
  slider_->SetLayer({});
}

// A third item stands beside the face, so that the card stays narrow. Below a clock all is a little
// smaller.
void OrderView::Arrange() {
  const bool isTimed = timer_->IsActive();
  const std::vector<OrderItemView*> slots = Items();
  const bool isWide = description_->GetObject().IsActive() || Rewards().size() > 2;
  const bool isOneBesideFace = !isWide && slots.size() > 2;
  const auto inRow = static_cast<float>(slots.size() - isOneBesideFace);
  for (float place = 0; OrderItemView * slot : slots) {
    // Centres the row around 0: two items stand at -39.5 and 39.5, three at -79, 0 and 79.
    slot->GetObject().at = {(place++ - (inRow - 1) / 2) * kCardSlotDistance, 0};
  }
  // With three items on a narrow card, the loop has put the last at 118.5, outside the row of two.
  // This moves it into the second column, one slot distance off the row.
  if (isOneBesideFace) slots.back()->GetObject().at = {kCardSlotDistance / 2, -kCardSlotDistance};

  const float itemsScale = isTimed ? kTimedItemsScale : 1;
  items_->scale = {itemsScale, itemsScale};
  items_->at.y = isTimed ? kTimedItemsPlace : kItemsPlace;

  const float faceScale = isTimed ? kTimedFaceScale : isOneBesideFace ? kFaceScaleBesideItem : 1;
  face_->scale = {faceScale, faceScale};
  if (isTimed) {
    face_->at = isOneBesideFace ? kTimedFacePlaceBesideItem : kTimedFacePlace;
  } else {
    face_->at = isOneBesideFace ? kFacePlaceBesideItem : kFacePlace;
  }
  // Up to two items in the row fit the narrow width, and each further one adds a slot: a wide card
  // with three items gets max(212, 168 + 79) = 247.
  GetObject().size.x = std::max(isWide ? kWideCardWidth : kNarrowCardWidth,
                                kNarrowCardWidth + (inRow - 2) * kCardSlotDistance);
  GetObject().RequestLayout();
}

// While events add to what orders pay, all five cards would be wide, and two of them in sight.
void OrderView::FitIntoWidth() {
  const float width = GetObject().size.x;
  // A narrow card leaves 168 - 26 = 142 for the rewards.
  Fit({rewards_.Get()}, width - 2 * kRewardsMargin);
  // Those of the second event hang over the right edge.
  Fit({mergeEventBadge_.Get(), boardEventReward_.Get()}, width + boardEventReward_->at.x);
}

Ending OrderView::Play(std::string_view clip) {
  // Every clip starts from the resting pose, even if the one before was cut short.
  ResetState();
  return animation_->Play(clip);
}

// What is too many is hidden, and used again later.
void OrderView::ShowChildren(Object& row, int count, std::string_view templateName) {
  while (std::ssize(row.Children()) < count) Service<Templates>().Create(templateName, row);
  // Children beyond the count are switched off, not removed, so callers may index the first count
  // children directly.
  for (int i = 0; const auto& child : row.Children()) child->SetActive(i++ < count);
}
