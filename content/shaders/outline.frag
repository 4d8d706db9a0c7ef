#version 330
in vec2 texCoord;
out vec4 result;
// The line that each pixel's model wants around it: its colour, and its width in sixteenths of 16 pixels.
uniform sampler2D texture0;
uniform sampler2D depths;
// The size of a pixel.
uniform vec3 pixel;
// x: the widest line in pixels; then what turns a depth into the least step before which a line is drawn.
uniform vec4 parameters;

void main()
{
    float here = texture(depths, texCoord).r;
    float distant = parameters.y - here;
    float least = parameters.w + parameters.z * distant * distant;
    // Most pixels find nothing; if they all look at the same place, that costs little.
    vec2 nearest = vec2(0.0);
    float found = 0.0;
#ifdef WIDE
    // From the thinnest line to the widest: who has a thin one is not asked for more.
    for (float wanted = ThinnestLine; found == 0.0 && wanted < parameters.x + 0.99; wanted += 1.0)
    {
        float reach = min(wanted, parameters.x);
#else
    {
        const float reach = ThinnestLine;
#endif
        vec2 way = floor(reach + 0.5) * pixel.xy;
        vec2 left = texCoord - vec2(way.x, 0.0), right = texCoord + vec2(way.x, 0.0);
        vec2 down = texCoord - vec2(0.0, way.y), up = texCoord + vec2(0.0, way.y);
        float leftDepth = texture(depths, left).r, rightDepth = texture(depths, right).r;
        float downDepth = texture(depths, down).r, upDepth = texture(depths, up).r;
        // On a plane, however steep, the depths on both sides make up for each other.
        float across = here + here - leftDepth - rightDepth, along = here + here - downDepth - upDepth;
        if (max(across, along) > least)
        {
            nearest = across > along ? (leftDepth < rightDepth ? left : right) : (downDepth < upDepth ? down : up);
            found = reach;
        }
    }
    vec4 line = texture(texture0, nearest);
    if (found == 0.0 || line.a * 16.0 < found - 0.5) discard;
    result = vec4(line.rgb, 1.0);
}
