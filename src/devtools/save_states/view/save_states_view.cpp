/*
 * Draws the window of the snapshots with ImGui each time the debug panel is drawn. It reads
 * everything from the controller and changes nothing while drawing: a pressed button puts a
 * function into the list of acts. That matters because an act can replace the very entries being
 * looped over. The text typed as the name of a new save is the one thing the view keeps itself.
 */
#include "devtools/save_states/view/save_states_view.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>

#include "devtools/save_states/save_facts.h"
#include "devtools/save_states/save_states_ui_controller.h"
#include "platform/engine/shell/device.h"

using Section = SaveStatesSectionType;

namespace {

constexpr float kWindowWidth = 26;  // of the panel and of this window, in heights of a line

// Beside the panel where there is room, else over it.
void PlaceWindow() {
  // With letters 16 high the window is 26 * 16 = 416 wide. A screen of 1000 has room for two, so
  // it starts at 416, beside the panel. On a screen of 700 it starts at 700 - 416 = 284 and covers
  // part of the panel. A screen of 300 gives it its whole width, from 0.
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  const float width = std::min(screen.x, kWindowWidth * ImGui::GetFontSize());
  const float left = screen.x >= 2 * width ? width : screen.x - width;
  ImGui::SetNextWindowPos({left, screen.y / 4});
  ImGui::SetNextWindowSize({width, screen.y * 3 / 4});
}

}  // namespace

// The subscription calls Draw through this, so the view must stay where it was built. frames_ is
// the last member and thus the first to be destroyed, before the members Draw reads.
SaveStatesView::SaveStatesView(SaveStatesUIController& controller, DebugPanelModel& panel,
                               Device& device)
    : controller_(controller),
      device_(device),
      frames_(panel.OnDrawn.Subscribe([this](Acts& acts) { Draw(acts); })) {}

void SaveStatesView::Draw(Acts& acts) {
  if (!controller_.IsOpen()) return;
  PlaceWindow();
  // ImGui clears this flag when the cross in the title bar is pressed. Closing becomes an act like
  // the others.
  bool isOpen = true;
  ImGui::Begin("Save states", &isOpen,
               ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse);
  // The text goes in through "%s", so a percent sign in it isn't read as a format.
  ImGui::TextWrapped("%s", controller_.ServerText().c_str());
  // Greys out the buttons during a request, so a second one can't be started from here. The cross
  // belongs to the window's frame and still works.
  ImGui::BeginDisabled(controller_.IsLoading());
  DrawSections(acts);
  if (controller_.CurrentSection() == Section::AddNewSave) {
    DrawNewSave(acts);
  } else {
    DrawEntries(acts);
    DrawPages(acts);
  }
  ImGui::EndDisabled();
  if (controller_.IsLoading()) ImGui::TextUnformatted("Loading...");
  if (!controller_.LastFailure().empty()) {
    ImGui::TextWrapped("%s", controller_.LastFailure().c_str());
  }
  // ImGui wants End after each Begin, even for a window that is folded or hidden, so nothing
  // between them may return.
  ImGui::End();
  if (!isOpen) acts.push_back([&controller = controller_] { controller.Close(); });
}

void SaveStatesView::DrawSections(Acts& acts) {
  for (const Section section :
       {Section::AddNewSave, Section::LocalSaves, Section::CloudSaves, Section::GlobalSaves}) {
    const char* title = SaveStatesUIController::TitleOf(section);
    if (ImGui::RadioButton(title, controller_.CurrentSection() == section)) {
      acts.push_back([&controller = controller_, section] { controller.ShowSection(section); });
    }
    // Staying on the line after the first and the third title gives two rows of two.
    if (section == Section::AddNewSave || section == Section::CloudSaves) {
      ImGui::SameLine(ImGui::GetWindowWidth() / 2);
    }
  }
  ImGui::Separator();
}

void SaveStatesView::DrawNewSave(Acts& acts) {
  ImGui::InputTextWithHint("##name", "Name", &newName_);
  const auto button = [&](const char* label, Section place, bool isFromClipboard) {
    if (!ImGui::Button(label, {-1, 0})) return;
    // The name is copied when the button is pressed, so later typing doesn't change it. The
    // clipboard is read when the act runs.
    acts.push_back([this, place, isFromClipboard, name = newName_] {
      SaveStatesModel& model = controller_.Model(place);
      controller_.Request(isFromClipboard ? model.SaveStateFromJson(name, device_.ClipboardText())
                                          : model.SaveState(name));
    });
  };
  button("Save this game here", Section::LocalSaves, false);
  button("Save this game in the cloud", Section::CloudSaves, false);
  button("Save the clipboard here", Section::LocalSaves, true);
  button("Save the clipboard in the cloud", Section::CloudSaves, true);
}

void SaveStatesView::DrawEntries(Acts& acts) {
  SaveStatesModel& model = controller_.CurrentModel();
  for (const SaveStatesModel::Entry& entry : model.SaveFiles()) {
    // The buttons carry the same labels for each entry. ImGui tells them apart by this ID, and
    // PopID must match it at the end of the loop.
    ImGui::PushID(entry.name.c_str());
    ImGui::TextUnformatted(entry.name.c_str());
    ImGui::TextWrapped(
        "%s", entry.save ? FactsOf(*entry.save).ToText().c_str() : "This file cannot be read.");
    const auto button = [&](const char* label, Task<> (SaveStatesModel::*request)(std::string)) {
      if (ImGui::Button(label)) {
        // Takes its own copy of the name, as the entry may be gone by the time the act runs. The
        // model is the one whose list was drawn, even if another section is chosen before then.
        acts.push_back([this, &model, request, name = entry.name] {
          controller_.Request((model.*request)(name));
        });
      }
      ImGui::SameLine();
    };
    // An unreadable file offers neither loading nor copying, and in the global section no button
    // at all. "Save" puts the running game in place of this entry, under its name.
    if (entry.save) {
      button("Load", &SaveStatesModel::LoadState);
      button("Copy", &SaveStatesModel::CopySaveFileToClipboard);
      if (controller_.CanChange()) button("Save", &SaveStatesModel::SaveState);
    }
    if (controller_.CanChange()) button("Delete", &SaveStatesModel::DeleteState);
    // Each button ends with SameLine, so the row has to be closed here.
    ImGui::NewLine();
    ImGui::Separator();
    ImGui::PopID();
  }
}

void SaveStatesView::DrawPages(Acts& acts) {
  const std::string page = controller_.PageText();
  // Without a second page there is nothing to turn, and the arrows are left out too.
  if (page.empty()) return;
  const auto button = [&](const char* label, int step) {
    if (ImGui::Button(label)) {
      acts.push_back([&controller = controller_, step] { controller.ChangePage(step); });
    }
  };
  button("<", -1);
  ImGui::SameLine();
  ImGui::TextUnformatted(page.c_str());
  ImGui::SameLine();
  button(">", 1);
}
