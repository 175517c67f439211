// Same as Grayscale, because our textures store alpha together with the colour.
#include "UI/Grayscale.glsl"
