#pragma once

// How much faster a sound must play to climb a major scale by so many steps, where 7 are an octave.
// Both other notes are semitones added to it.
float ShiftPitch(int scaleNote, int initialNote, int semitoneOffset);
