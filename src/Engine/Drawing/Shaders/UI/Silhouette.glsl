// The sprite's shape in a single colour, for highlights.
#include "UI/Canvas.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(tint.rgb, texelHere().a * tint.a * maskHere());
}
#endif
