// Pictures keep their opacity beside their colours here: there is no difference.
#include "UI/Grayscale.glsl"
