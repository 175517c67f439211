// Desaturates, for things that are not available yet. Dark tones are lifted, so that a soldier in a black suit is still recognised.
#include "UI/Canvas.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 texel = texelHere();
    float grey = dot(texel.rgb, vec3(0.3, 0.59, 0.11));
    color = vec4(vec3(grey * (1.6 - 0.6 * grey)) * tint.rgb, texel.a * tint.a * maskHere());
}
#endif
