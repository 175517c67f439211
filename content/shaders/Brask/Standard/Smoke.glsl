// Smoke, steam and dust: faceted balls which can fade.
#pragma blend alpha
#define SOFT
#include "Brask/Standard/Puff.glsl"
