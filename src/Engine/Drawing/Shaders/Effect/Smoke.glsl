// Smoke, dust and steam: round painted billows in soft tones, lit by the sun. The opacity says how much is left of a puff: it thins out from its rim
// inwards. Dust stays crisp where the sun shines on it. Dark smoke has the stronger light and shade. Warm smoke glows on the side that the sun doesn't reach.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec3 shade;
varying vec3 lit;
varying vec4 left;              // the depth within its outline that is lost, the width of the rim, the opacity, and whether it is dust

#ifdef VERTEX
void main() {
    uv = vertexUv;
    float dusty = vertexUv2.x, bright = vertexColor.g, gone = 1. - vertexColor.a;
    float warm = clamp((vertexColor.r - vertexColor.b - .06) * 4., 0., 1.) * (1. - dusty);
    vec3 cool = mix(vec3(.60, .56, .66), vec3(.72, .72, .82), bright), sunny = mix(vec3(1.9, 1.78, 1.66), vec3(1.06, 1.04, 1.), bright);
    shade = vertexColor.rgb * mix(mix(cool, vec3(.62, .53, .50), dusty), vec3(1.5, .85, .5), warm);
    lit = vertexColor.rgb * mix(sunny, vec3(1.12, 1.04, .98), dusty);
    left = vec4(.6 * gone, .3 + .4 * gone + .14 * bright + .14 * dusty, smoothstep(0., .6, vertexColor.a), dusty);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec2 form = texture(_MainTex, uv).rg;
    float tone = .3 * form.r + .35 * smoothstep(.40, .54, form.r) + .35 * smoothstep(.68, .82, form.r);
    float rim = min(left.y, .05 + 9. * fwidth(form.g)) * (1. - .75 * left.w * smoothstep(.56, .76, form.r));     // as crisp from nearby as from afar
    color = vec4(mix(shade, lit, tone), smoothstep(0., rim, form.g - left.x) * left.z);
}
#endif
