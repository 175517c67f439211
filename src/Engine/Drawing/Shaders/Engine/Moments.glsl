// Something that happens, of which a texture holds the moments side by side. Two of them are blended.
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec2 next;
varying float passed;           // from one moment to the next

const float MOMENTS = 16.;

#ifdef VERTEX
// From 0 at the first moment to 1 at the last one
void showMoment(float time) {
    float moment = min(time * (MOMENTS - 1.), MOMENTS - 1.001);
    passed = fract(moment);
    uv = vertexUv + vec2(floor(moment) / MOMENTS, 0);
    next = uv + vec2(1. / MOMENTS, 0);
}
#endif

#ifdef FRAGMENT
vec3 momentAtPixel() {
    return mix(texture(_MainTex, uv).rgb, texture(_MainTex, next).rgb, passed);
}
#endif
