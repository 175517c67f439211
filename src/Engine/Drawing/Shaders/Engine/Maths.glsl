// smoothstep() without its division. A software renderer would divide for each pixel, even by a constant.
#define smoothstep easedStep

float easedStep(float from, float to, float x) {
    float share = clamp((x - from) * (1. / (to - from)), 0., 1.);
    return share * share * (3. - 2. * share);
}

vec3 easedStep(vec3 from, vec3 to, vec3 x) {
    vec3 share = clamp((x - from) * (1. / (to - from)), 0., 1.);
    return share * share * (3. - 2. * share);
}

