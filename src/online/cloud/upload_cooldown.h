#pragma once

inline constexpr float kCloudUploadCooldown = 300;  // seconds between two uploads of the save
