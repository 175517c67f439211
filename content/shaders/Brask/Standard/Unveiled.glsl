// What buildings hide of a figure, in light and dark shades of its side's colour.
#pragma blend unveil
#pragma depth write
#include "Brask/Standard/Behind.glsl"
#define FIGURE
#define SHADED
#include "Brask/Surface.glsl"
