#include "UI/Canvas.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = texelHere() * tint;
    color.a *= maskHere();
}
#endif
