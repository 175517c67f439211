// Where buildings hide a figure, this sets alpha to the share of the figure that is seen through them, and moves the depth behind it.
#pragma blend mark
#pragma depth behind
#define SHAPE .66
#include "Brask/Surface.glsl"
