// A tinted area with a dashed rim. The mesh's uv is the distance from the rim in metres and the position along it in dashes.
#pragma blend alpha
#pragma cull off
uniform vec4 _Fill = vec4(1, 1, 1, .4);
uniform vec4 _Dash = vec4(1);
uniform vec4 _Outline = vec4(.16, .22, .25, .7);
uniform vec4 _TintColor = vec4(1);
uniform vec4 _Hatch = vec4(0);

varying vec2 rim;
varying vec2 ground;

#ifdef VERTEX
void main() {
    rim = vertexUv;
    ground = place().xz;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

const float RIM = .2, SOFT = .02;

// Diagonal stripes over the fill: an even tint over sand would pass for water.
vec4 hatched() {
    float stripe = abs(fract((ground.x + ground.y) * .55) - .5);
    return mix(_Fill, _Hatch, smoothstep(.16, .13, stripe) * step(.001, _Hatch.a));
}

void main() {
    float across = abs(rim.x - RIM / 2.), along = abs(fract(rim.y) - .5);
    float dash = smoothstep(.07, .07 - SOFT, across) * smoothstep(.32, .32 - SOFT, along);
    color = mix(mix(hatched(), _Outline, smoothstep(RIM, RIM - SOFT, rim.x)), _Dash, dash) * _TintColor;
}
#endif
