#pragma once

#include <string>
#include <vector>

// One sound of assets/Sounds, read from its text and spread out into single notes.
struct Recipe {
  struct Note {
    double time = 0;
    std::string instrument;
    double hertz = 440;
    double loudness = 1;
    double pan = 0;  // added to the instrument's own
  };

  std::string name;
  double seconds = 0;
  double peak = 0.6;
  double room = 0.06;
  bool loops = false;   // what still sounds at the end goes on at the start
  bool stereo = false;  // music and ambience
  std::vector<Note> notes;
};

std::vector<Recipe> ReadRecipes(const std::string& file);
