// Contours for frames of the window's size with fewer than 864 rows, where the band around a figure is one pixel wide: the eight pixels around
// each one are enough.
#define CONTOURS
#define THIN
#include "Engine/Edges.glsl"
