#pragma once

// The volumes of sliders and data run from 0 to 1, evenly to the ear. Between them and the samples stands an
// attenuation in hundredths of a decibel, from -10000 (silent) to 0.
int VolumeToAttenuation(float volume);
float AttenuationToVolume(int attenuation);
// What the samples are multiplied by at this volume.
float VolumeToGain(float volume);
