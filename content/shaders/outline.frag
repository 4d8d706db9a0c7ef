#version 330
in vec2 texCoord;
out vec4 result;
// The line that each pixel's model wants around it: its colour, and its width in sixteenths of 16 pixels.
uniform sampler2D texture0;
uniform sampler2D depths;
// x: the widest line in pixels; then what turns a depth into the least step before which a line is drawn.
uniform vec4 parameters;

void main()
{
    ivec2 last = textureSize(depths, 0) - 1;
    ivec2 at = ivec2(gl_FragCoord.xy);
    float here = texelFetch(depths, at, 0).r;
    float distant = parameters.y - here;
    float most = parameters.w + parameters.z * distant * distant;
    ivec2 nearest = at;
    float found = 0.0;
    // From the thinnest line to the widest: who has a thin one is not asked for more.
    for (float reach = 1.7; found == 0.0; reach = min(reach + 1.0, parameters.x))
    {
        int side = int(reach + 0.5);
        ivec2 low = max(at - side, ivec2(0)), high = min(at + side, last);
        float left = texelFetch(depths, ivec2(low.x, at.y), 0).r, right = texelFetch(depths, ivec2(high.x, at.y), 0).r;
        float down = texelFetch(depths, ivec2(at.x, low.y), 0).r, up = texelFetch(depths, ivec2(at.x, high.y), 0).r;
        // On a plane, however steep, the depths on both sides make up for each other.
        float across = here + here - left - right, along = here + here - down - up;
        float step = max(across, along);
        ivec2 there = across > along ? ivec2(left < right ? low.x : high.x, at.y) : ivec2(at.x, down < up ? low.y : high.y);
        bool isMore = step > most;
        most = isMore ? step : most;
        nearest = isMore ? there : nearest;
        found = isMore || reach > parameters.x - 0.01 ? reach : 0.0;
    }
    vec4 line = texelFetch(texture0, nearest, 0);
    if (nearest == at || line.a * 16.0 < found - 0.5) discard;
    result = vec4(line.rgb, 1.0);
}
