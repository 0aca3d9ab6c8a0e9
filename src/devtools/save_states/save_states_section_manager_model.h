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

  static int CountPages(int saveCount);
  // The part of a list that is on the page, from the first to behind the last.
  static std::pair<size_t, size_t> Slice(int page, size_t count);

  Event<SaveStatesSectionType> OnPageUpdated;

 private:
  int currentPage_ = 1;
  int pageCount_ = 1;
};
