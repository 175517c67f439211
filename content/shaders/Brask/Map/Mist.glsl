// The mist over the areas that the radar doesn't reach yet.
#pragma blend alpha
uniform sampler2D _MainTex;
uniform sampler2D _CoverTex;    // distance from the rim of the mist: red now, green at the last visit
uniform vec4 _CoverArea;        // west, south, 1 / width, 1 / depth of that texture
uniform float _Lifted = 1;      // how far the old mist has withdrawn
uniform vec4 _Time;

varying vec2 ground;

#ifdef VERTEX
void main() {
    ground = vertexUv;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec2 depth = texture(_CoverTex, (ground - _CoverArea.xy) * _CoverArea.zw).rg;
    float withdrawn = clamp(_Lifted * 3. - length(ground) * .05, 0., 1.);
    vec4 puffs = texture(_MainTex, ground * .1 + _Time.x * vec2(.0015, .0006));
    float thick = max(depth.r, depth.g - withdrawn * 1.4) * 2. - .5 + (puffs.a - .5) * 1.1;
    float alpha = smoothstep(0., .4, thick);
    if (alpha < .01)
        discard;
    color = vec4(puffs.rgb * (.86 + .14 * smoothstep(0., .6, thick)), alpha * .97);
}
#endif
