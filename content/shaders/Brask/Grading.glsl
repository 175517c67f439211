// Corrects the colours of a lit surface where the lighting has a table for it.
#pragma optional _LutTex

#ifdef OPTIONAL
uniform sampler2D _LutTex;

// 16 slices of blue side by side, red to the right and green downwards in the image.
vec3 corrected(vec3 c) {
    float slice = c.b * 15., low = floor(slice);
    vec2 at = vec2((c.r * 15. + .5) / 256., (15.5 - c.g * 15.) / 16.);
    return mix(textureLod(_LutTex, at + vec2(low / 16., 0), 0.).rgb, textureLod(_LutTex, at + vec2(min(low + 1., 15.) / 16., 0), 0.).rgb, slice - low);
}
#else
#define corrected(c) c
#endif
