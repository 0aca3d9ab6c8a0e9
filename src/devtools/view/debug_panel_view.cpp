/*
 * Draws the debug panel with Dear ImGui and turns what is done there into changes of the game.
 * Window events pass through Takes, which opens or closes the panel and decides whether the game
 * still gets them. In each frame with an open panel, Run lets BuildFrame lay out the options of
 * the model. The controls only queue their effects in acts_, and Run performs these after the
 * layout is finished. The stage's OnDrawn then paints the finished frame. Values travel between
 * options and controls as JSON.
 */
#include "devtools/view/debug_panel_view.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>
#include <cctype>
#include <cfloat>

#include "base/log.h"
#include "devtools/debug_panel.h"
#include "platform/engine/shell/debug_overlay.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"

namespace {

constexpr const char* kFont = "Fonts/Baloo2_500Medium.ttf";
constexpr float kWidth = 26;         // at most, in heights of a line
constexpr float kPartAbove = 0.25f;  // of the window, where the game stays visible

std::span<const EnumName> NamesOf(const TypeDescription& type) {
  if (type.kind != ValueKind::Enum) return {};
  return static_cast<const NumberDescription&>(type).names;
}

// Values as a reader likes them: names of enums, texts without quotes.
std::string ShownValue(const TypeDescription& type, const std::string& json) {
  if (type.kind == ValueKind::Text) return FromJson<std::string>(json);
  // A number that has no name in the enum falls through and is shown as it is.
  for (const EnumName& name : NamesOf(type)) {
    if (name.value == FromJson<long long>(json)) return std::string(name.name);
  }
  return json;
}

// In small letters and without blanks.
std::string Plain(std::string_view text) {
  std::string plain;
  for (const unsigned char letter : text) {
    if (!std::isspace(letter)) plain += static_cast<char>(std::tolower(letter));
  }
  return plain;
}

// Both sides lose blanks and capitals, so "live ops" is found in "LiveOps". An empty search is
// found in every text, which leaves the list unfiltered.
bool Contains(std::string_view text, std::string_view searched) {
  return Plain(text).find(Plain(searched)) != std::string::npos;
}

// An exception that got out of an act would end the coroutine in Run, and with it the panel.
// Caught here, it costs only the act that threw it.
void Perform(const std::function<void()>& act) {
  try {
    act();
  } catch (...) {
    LogException(std::current_exception(), "the debug panel");
  }
}

}  // namespace

DebugPanelView::DebugPanelView(Shell& shell, DebugPanelModel& panel)
    : engine_(shell.GetEngine()), panel_(panel) {
  Painter* painter = engine_.stage.painter;
  // Without a painter there is no overlay, and no event, drawing or coroutine is connected that
  // would need one.
  if (!painter) return;
  overlay_ = CreateDebugOverlay(*painter, engine_.resources.Read(kFont).value_or(""));
  // Needs a current ImGui context, hence its place after the creation of the overlay.
  ConnectClipboard();
  subscriptions_ += shell.OnInput.Subscribe([this](const WindowEvent& event, bool& isTaken) {
    if (!isTaken) isTaken = Takes(event);
  });
  subscriptions_ += engine_.stage.OnDrawn.Subscribe([this] {
    // Each built frame is drawn once. While the panel is closed no new one is built, so nothing is
    // painted.
    if (std::exchange(isBuilt_, false)) overlay_->Draw();
  });
  runner_.emplace(engine_.routines, "debug panel");
  runner_->StartCoroutine(Run(*this));
}

// Stands here because the header only declares DebugOverlay, and unique_ptr needs the whole type
// to delete it. Subscriptions and runner are declared last and therefore go first, while the
// members they use still exist.
DebugPanelView::~DebugPanelView() = default;

void DebugPanelView::ConnectClipboard() {
  ImGuiIO& io = ImGui::GetIO();
  io.ClipboardUserData = this;
  io.GetClipboardTextFn = [](void* self) {
    auto& view = *static_cast<DebugPanelView*>(self);
    // ImGui receives a bare pointer, so the text has to live on in a member after this call.
    view.clipboard_ = view.engine_.device.ClipboardText();
    return view.clipboard_.c_str();
  };
  io.SetClipboardTextFn = [](void* self, const char* text) {
    static_cast<DebugPanelView*>(self)->engine_.device.SetClipboardText(text);
  };
}

bool DebugPanelView::Takes(const WindowEvent& event) {
  using Kind = WindowEvent::Kind;
  // Repeats are left out, or holding F1 down would open and close the panel in turn.
  const bool isF1 = event.kind == Kind::KeyDown && event.key == Key::F1 && !event.repeated;
  // Fingers are numbered from 0: this one is the third that is down.
  const bool isThirdFinger = event.kind == Kind::PointerDown && event.finger == 2;
  // Closing does not ask for the trigger: a panel that is open can be closed even after the
  // trigger was disabled.
  if (isF1 && panel_.IsOpen()) {
    panel_.Close();
  } else if ((isF1 || isThirdFinger) && panel_.IsTriggerEnabled()) {
    panel_.Open();
  }

  // A finger that was put down on the game is lifted there too, or its drag would never end.
  bool isTaken = panel_.IsOpen();
  // Judged after the panel may have opened. If fingers 0 and 1 lie on the game and finger 2 opens
  // the panel, only 2 is noted here, and the other two are lifted in the game.
  if (event.kind == Kind::PointerDown && isTaken) fingers_.insert(event.finger);
  if (event.kind == Kind::PointerUp) isTaken = fingers_.erase(event.finger) > 0;
  // The overlay hears of every released key, even one the game gets too. Otherwise the F1 that
  // closes the panel would count as held down at the next opening.
  if (isTaken || event.kind == Kind::KeyUp) overlay_->Feed(event);
  return isTaken;
}

Routine DebugPanelView::Run(DebugPanelView& self) {
  for (;; co_await NextFrame()) {
    // The wait is in the loop's header, so this too goes on only in the next frame.
    if (!self.panel_.IsOpen()) continue;
    self.BuildFrame();
    // An act may take options away, or end the whole game: nothing of `self` is used after it.
    const DebugPanelModel::Acts acts = std::exchange(self.acts_, {});
    for (const Act& act : acts) Perform(act);
  }
}

void DebugPanelView::BuildFrame() {
  overlay_->BeginFrame(static_cast<float>(engine_.clock.RealDeltaTime()));
  isBuilt_ = true;
  const ImVec2 window = ImGui::GetIO().DisplaySize;
  // In a window of 360 by 640 the panel starts at 160 and is 480 high.
  ImGui::SetNextWindowPos({0, window.y * kPartAbove});
  ImGui::SetNextWindowSize(
      {std::min(window.x, kWidth * ImGui::GetFontSize()), window.y * (1 - kPartAbove)});
  bool isOpen = true;
  ImGui::Begin("Debug panel", &isOpen,
               ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse);
  BuildCategories();
  ImGui::End();
  panel_.OnDrawn.Raise(acts_);
  // The cross in the title bar clears isOpen. The panel closes only after End, when the frame is
  // complete.
  if (!isOpen) panel_.Close();
}

// A few lines are all shown at once; of many only those that are looked for.
void DebugPanelView::BuildCategories() {
  // Up to three categories start unfolded and without a search field. From four on they start
  // folded and the field appears.
  constexpr size_t kFew = 3;
  const std::vector<DebugPanelModel::Category> categories = panel_.Categories();
  if (categories.size() > kFew) {
    ImGui::SetNextItemWidth(-FLT_MIN);
    ImGui::InputTextWithHint("##search", "Search", &search_);
  }
  for (const DebugPanelModel::Category& category : categories) {
    // A copy, to be thinned out. A category whose own name matches keeps all its options,
    // otherwise only those with a matching label stay.
    std::vector<const DebugOption*> found = category.options;
    if (!Contains(category.name, search_)) {
      std::erase_if(
          found, [this](const DebugOption* option) { return !Contains(option->Label(), search_); });
    }
    if (found.empty()) continue;
    // Set in every frame, so what was found stays unfolded while there is a search.
    if (!search_.empty()) ImGui::SetNextItemOpen(true);
    const bool isOpen = categories.size() <= kFew;
    if (!ImGui::CollapsingHeader(category.name.c_str(),
                                 isOpen ? ImGuiTreeNodeFlags_DefaultOpen : 0)) {
      continue;
    }
    for (const DebugOption* option : found) BuildLine(*option);
  }
}

void DebugPanelView::BuildLine(const DebugOption& option) {
  // The value controls all have the label "##value", so the address of the option tells them
  // apart. It has to stay the same between frames, or ImGui loses track of the active control.
  ImGui::PushID(&option);
  if (option.press) {
    if (ImGui::Button(option.Label().c_str(), {-FLT_MIN, 0})) acts_.push_back(option.press);
  } else {
    const float middle = ImGui::GetWindowWidth() / 2;
    ImGui::AlignTextToFramePadding();
    ImGui::PushTextWrapPos(middle);
    ImGui::TextUnformatted(option.Label().c_str());
    ImGui::PopTextWrapPos();
    ImGui::SameLine(middle);
    ImGui::SetNextItemWidth(-FLT_MIN);
    try {
      // The value is read before any control is begun, so when reading throws, the error simply
      // takes the control's place.
      BuildControl(option, option.read());
    } catch (const std::exception& error) {  // many values exist only while a map is shown
      ImGui::TextDisabled("%s", error.what());
    }
  }
  ImGui::PopID();
}

void DebugPanelView::BuildControl(const DebugOption& option, const std::string& json) {
  // The order counts: without a writer even an enum is only text, and an enum with names becomes a
  // list even if it has a range.
  if (!option.write) {
    ImGui::TextWrapped("%s", ShownValue(*option.type, json).c_str());
  } else if (option.type->kind == ValueKind::Bool) {
    bool isOn = json == "true";
    if (ImGui::Checkbox("##value", &isOn)) Change(option, ToJson(isOn));
  } else if (!NamesOf(*option.type).empty()) {
    BuildChoice(option, json);
  } else if (option.range) {
    BuildSlider(option, json);
  } else {
    BuildField(option, json);
  }
}

void DebugPanelView::BuildChoice(const DebugOption& option, const std::string& json) {
  const std::string chosen = ShownValue(*option.type, json);
  // EndCombo belongs only to a list that is unfolded, hence the early return.
  if (!ImGui::BeginCombo("##value", chosen.c_str())) return;
  for (const EnumName& name : NamesOf(*option.type)) {
    if (ImGui::Selectable(std::string(name.name).c_str(), name.name == chosen)) {
      // The list shows names, but the number behind the name is what gets written.
      Change(option, ToJson(name.value));
    }
  }
  ImGui::EndCombo();
}

void DebugPanelView::BuildSlider(const DebugOption& option, const std::string& json) {
  const bool isWhole = option.type->kind == ValueKind::Integer;
  auto number = FromJson<double>(json);
  // ImGui rounds to the format it displays, so "%.0f" moves in whole steps. Other numbers get two
  // decimals and a logarithmic scale, which leaves more room for the small ones.
  if (ImGui::SliderScalar("##value", ImGuiDataType_Double, &number, &option.range->min,
                          &option.range->max, isWhole ? "%.0f" : "%.2f",
                          isWhole ? 0 : ImGuiSliderFlags_Logarithmic)) {
    Change(option, ToJson(number));
  }
}

void DebugPanelView::BuildField(const DebugOption& option, const std::string& json) {
  const bool isText = option.type->kind == ValueKind::Text;
  const ImGuiID id = ImGui::GetID("##value");
  std::string shown = ShownValue(*option.type, json);
  // The field being edited works on its own copy, so a value that changes in the game meanwhile
  // does not overwrite the typing. The other fields show what was just read.
  std::string& text = editedField_ == id ? editedText_ : shown;
  constexpr int kNumber = ImGuiInputTextFlags_CharsScientific | ImGuiInputTextFlags_AutoSelectAll;
  ImGui::InputText("##value", &text, isText ? 0 : kNumber);
  if (ImGui::IsItemActivated()) {
    editedField_ = id;
    editedText_ = shown;
  } else if (ImGui::IsItemDeactivated() && editedField_ == id) {
    // Leaving a field untouched writes nothing. Text is turned into JSON first, while a number
    // such as 40 already is JSON as typed.
    if (editedText_ != shown) Change(option, isText ? ToJson(editedText_) : editedText_);
    editedField_ = 0;
  }
}

void DebugPanelView::Change(const DebugOption& option, std::string json) {
  // Holds a copy of the option, since an earlier act of the same frame may have removed the
  // original. Errors other than JsonError go on to Perform.
  acts_.push_back([option, json = std::move(json)] {
    try {
      option.Set(json);
    } catch (const JsonError& error) {  // mistyped
      LogWarning("{} stays as it is: {}", option.Label(), error.what());
    }
  });
}
