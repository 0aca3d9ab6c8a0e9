#pragma once

#include <cstddef>
#include <utility>

#include "base/event.h"

enum class SaveStatesSectionType { AddNewSave, LocalSaves, CloudSaves, GlobalSaves };

// The pages of five snapshots, of whichever section is shown.
class SaveStatesSectionManagerModel {
 public:
  int CurrentPage() const { return currentPage_; }
  int PageCount() const { return pageCount_; }

  void InitializePages(int page, int saveCount);
  void ChangeToPreviousPage(SaveStatesSectionType section, int saveCount);  // from the first: last
  void ChangeToNextPage(SaveStatesSectionType section, int saveCount);      // from the last: first

  bool LeaveMissingPage(int saveCount);  // for the last one; true: its snapshots were deleted

  // The part of a list that is on the current page, from the first to behind the last.
  std::pair<size_t, size_t> Slice(size_t count) const;

  Event<SaveStatesSectionType> OnPageUpdated;

 private:
  int currentPage_ = 1;
  int pageCount_ = 1;
};
