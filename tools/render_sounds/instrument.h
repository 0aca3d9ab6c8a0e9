#pragma once

#include <map>
#include <random>
#include <string>
#include <vector>

// An instrument of assets/Sounds/instruments.txt: a few tones and noises that start together and
// fade. Their frequencies are multiples of the note played.
struct Instrument {
  struct Part {
    bool isNoise = false;
    double ratio = 1;
    double level = 1;
    double seconds = 1;  // until it has faded to a thousandth
    double width = 1;    // of noise, in octaves about
  };
  struct Wave {
    double hertz = 0;
    double depth = 0;
  };

  std::vector<Part> parts;
  double attack = 0.002;
  double glide = 0;  // semitones from where the note starts to where it ends
  double glideSeconds = 0;
  Wave tremolo;    // depth 0 to 1
  Wave vibrato;    // depth in semitones
  double pan = 0;  // -1 left, 1 right
};

struct Tone {
  double hertz = 440;
  double loudness = 1;
};

std::map<std::string, Instrument> ReadInstruments(const std::string& file);

std::vector<float> Play(const Instrument& instrument, Tone tone, int rate, std::mt19937& random);
