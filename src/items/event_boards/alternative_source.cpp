/*
 * Keeps one chargeable source per board and passes its taps and charge changes on through the
 * manager. The caller names the board, and a source tells its own listeners before anyone asks for
 * the new numbers.
 */
#include "items/event_boards/alternative_source.h"

void AlternativeSourceModel::AddCharges(int amount) {
  charges_ += amount;
  OnChargesUpdated.Raise();
}

void AlternativeSourceModel::SetLevel(int level) {
  level_ = level;
  OnLevelUpdated.Raise();
}

void AlternativeSourceManagerModel::CreateAlternativeSource(int boardId, int charges, int level) {
  // The lookup adds an empty slot for a new board; a slot with a model is left as it is.
  Source& source = sources_[boardId];
  if (source.model) return;
  source.model = std::make_unique<AlternativeSourceModel>(boardId, charges, level);
  // The subscriptions share the slot with the model, so erasing the board ends both.
  source.subscriptions += source.model->OnSourceInteracted.Subscribe(
      [this](const Ref<AlternativeSourceModel>& tapped) { OnSourceInteracted.Raise(tapped); });
  source.subscriptions +=
      source.model->OnChargesUpdated.Subscribe([this] { OnSourceChargesUpdated.Raise(); });
}

AlternativeSourceModel* AlternativeSourceManagerModel::RequestAlternativeSource(int boardId) const {
  const auto source = sources_.find(boardId);
  return source == sources_.end() ? nullptr : source->second.model.get();
}

bool AlternativeSourceManagerModel::HasCharges(int boardId) const {
  const AlternativeSourceModel* source = RequestAlternativeSource(boardId);
  return source && source->Charges() > 0;
}
