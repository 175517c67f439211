// The outline of a hidden unit. As a transparent shader it is drawn after the fog.
#pragma blend alpha
#pragma depth write
#include "Brask/Standard/Outline.glsl"
