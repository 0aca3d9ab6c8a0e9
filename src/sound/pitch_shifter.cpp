/*
 * Adds up the semitones of a major scale and turns the sum into a playback rate that doubles with
 * each octave.
 */
#include "sound/pitch_shifter.h"

#include <array>
#include <cmath>

float ShiftPitch(int scaleNote, int initialNote, int semitoneOffset) {
  constexpr std::array kScaleIntervals = {2, 2, 1, 2, 2, 2, 1};
  constexpr int kOctave = 12;
  constexpr int kNotes = kScaleIntervals.size();
  int semitones = initialNote + semitoneOffset + kOctave * (scaleNote / kNotes);
  // Step 9 is an octave and two steps: 12 + 2 + 2 = 16 semitones, a rate of about 2.52.
  for (int i = 0; i < scaleNote % kNotes; ++i) semitones += kScaleIntervals[i];
  return std::exp2(static_cast<float>(semitones) / kOctave);
}
