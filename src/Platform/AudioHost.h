// What makes the sounds heard: the browser, or nobody. Clips and sources are known to it by number.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace AudioHost {

double Now();  // seconds in which something could be heard

uint32_t Load(const std::string& resource);  // 0 when there is none
uint32_t Make(const std::string& name, int channels, int samplesPerSecond,
              const std::vector<float>& samples);
void Forget(uint32_t clip);
double Length(uint32_t clip);  // below 0 while it is loading

void Take(uint32_t source, uint32_t clip);  // 0 for none; it will soon be started
void SetVolume(uint32_t source, float volume);
void Start(uint32_t source, double from, bool loops);
void End(uint32_t source);
void PlayOnce(uint32_t source, uint32_t clip, float scale);
void Silence(uint32_t source);  // ends the clip and all that plays over it

}  // namespace AudioHost
