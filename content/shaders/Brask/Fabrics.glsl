// What the people and things on pages are made of, by the liveries of ContentBuild/Models/Cast/Fabrics: paint, cloth, wool, leather, metal, skin,
// hair and eyes. ContentBuild/Models/Previews/FabricLight has the same for portraits.

// How much the fabric shines, how sharply, how far light creeps around its forms, and how bright it is where it is seen edge-on
const vec4 shines[8] = vec4[](
    vec4(.16, 26, .10, .10), vec4(.03, 5, .16, .30), vec4(.02, 4, .20, .42), vec4(.16, 20, .10, .14),
    vec4(.90, 22, 0, .20), vec4(.07, 9, .30, .22), vec4(.16, 12, .16, .24), vec4(.70, 60, 0, 0));

// Lumps for each metre aside and upwards, how deep they are in metres, and how much darker the fabric is in them
const vec4 reliefs[8] = vec4[](
    vec4(0), vec4(13, 24, .0095, .05), vec4(110, 110, .0006, .13), vec4(60, 60, .0007, .10),
    vec4(0), vec4(0), vec4(120, 18, .0012, .30), vec4(0));

float random(ivec3 cell) {
    uint mixed = uint(cell.x) * 73856093u ^ uint(cell.y) * 19349663u ^ uint(cell.z) * 83492791u;
    mixed = (mixed ^ mixed >> 13) * 1274126177u;
    return float((mixed ^ mixed >> 16) & 65535u) / 65535.;
}

// Soft lumps, from 0 to 1
float lumps(vec3 place) {
    vec3 low = floor(place), part = place - low;
    ivec3 cell = ivec3(low);
    part *= part * (3. - 2. * part);
    vec4 near = vec4(random(cell), random(cell + ivec3(1, 0, 0)), random(cell + ivec3(0, 1, 0)), random(cell + ivec3(1, 1, 0)));
    vec4 far = vec4(random(cell + ivec3(0, 0, 1)), random(cell + ivec3(1, 0, 1)), random(cell + ivec3(0, 1, 1)), random(cell + ivec3(1, 1, 1)));
    vec4 slice = mix(near, far, part.z);
    vec2 row = mix(slice.xz, slice.yw, part.x);
    return mix(row.x, row.y, part.y);
}
