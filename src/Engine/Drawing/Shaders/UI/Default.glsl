#include "UI/Canvas.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = texture(_MainTex, uv) * tint;
    color.a *= maskHere();
}
#endif
