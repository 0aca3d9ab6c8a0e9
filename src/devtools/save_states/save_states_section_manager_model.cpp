/*
 * Steps through the pages of a list and wraps round at both ends. Each move works out the page
 * count again from the caller's number of saves, and listeners hear of it once both fields are
 * set.
 */
#include "devtools/save_states/save_states_section_manager_model.h"

#include <algorithm>

#include "options/game_global_settings.h"

static constexpr int kPage = GameGlobalSettings::SaveStates::PAGE_SAVES_LIMIT;

// Division rounds toward zero, so no saves still make one page: (0 - 1) / 5 + 1 is 1.
int SaveStatesSectionManagerModel::CountPages(int saveCount) { return (saveCount - 1) / kPage + 1; }

// Takes the page unclamped and raises no event: page 4 with 12 saves stays 4 beside a count of 3.
void SaveStatesSectionManagerModel::InitializePages(int page, int saveCount) {
  currentPage_ = page;
  pageCount_ = CountPages(saveCount);
}

void SaveStatesSectionManagerModel::ChangeToPreviousPage(SaveStatesSectionType section,
                                                         int saveCount) {
  pageCount_ = CountPages(saveCount);
  currentPage_ = currentPage_ > 1 ? currentPage_ - 1 : pageCount_;
  OnPageUpdated.Raise(section);
}

void SaveStatesSectionManagerModel::ChangeToNextPage(SaveStatesSectionType section, int saveCount) {
  pageCount_ = CountPages(saveCount);
  currentPage_ = currentPage_ * kPage >= saveCount ? 1 : currentPage_ + 1;
  OnPageUpdated.Raise(section);
}

std::pair<size_t, size_t> SaveStatesSectionManagerModel::Slice(int page, size_t count) {
  const size_t begin = static_cast<size_t>(std::max(page - 1, 0)) * kPage;
  return {std::min(begin, count), std::min(begin + kPage, count)};
}
