// A random value for each unit square.
float spot(vec2 at) {
    return fract(sin(dot(floor(at), vec2(12.9898, 78.233))) * 43758.5453);
}

// Soft blots about a unit wide, from 0 to 1.
float blot(vec2 at) {
    vec2 share = fract(at);
    share *= share * (3. - 2. * share);
    return mix(mix(spot(at), spot(at + vec2(1, 0)), share.x), mix(spot(at + vec2(0, 1)), spot(at + 1.), share.x), share.y);
}
