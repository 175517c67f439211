// Smoke, steam and dust: faceted balls whose outlines are soft and which can fade.
#pragma blend alpha
#define SOFT
#include "Brask/Standard/Puff.glsl"
