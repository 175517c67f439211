// Where buildings hide a figure, this sets alpha to the share of the building that stays, and moves the depth behind the figure.
#pragma blend mark
#pragma depth behind
#include "Brask/Standard/Behind.glsl"
#define SHAPE (STAYING / 255.)
#include "Brask/Surface.glsl"
