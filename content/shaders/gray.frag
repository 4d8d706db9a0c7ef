// parameters.x: how grey, 0 to 1.
vec4 paint(vec4 seen)
{
    float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11)) * 0.9;
    return vec4(mix(seen.rgb, vec3(light), parameters.x), seen.a);
}
