#include "liveops/new_board/new_board_participation.h"
