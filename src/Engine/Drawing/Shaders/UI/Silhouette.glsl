// The picture's shape in one colour, to light something up.
#include "UI/Canvas.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(tint.rgb, texture(_MainTex, uv).a * tint.a * maskHere());
}
#endif
