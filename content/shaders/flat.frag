// Everything flat is drawn by this; the effect's own file follows and says what paint does.
in vec2 texCoord;
in vec4 color;
out vec4 result;
uniform sampler2D texture0;
uniform vec4 parameters;
uniform float isAdditive;

// Takes and gives a colour that is multiplied by its opacity.
vec4 paint(vec4 seen);

#ifdef SOFT
// Of the window: left, lower, right and upper in pixels, and how far inside each the full colour begins.
uniform vec4 edges;
uniform vec4 depth;

float share()
{
    vec4 inside = vec4(gl_FragCoord.xy - edges.xy, edges.zw - gl_FragCoord.xy);
    vec4 seen = smoothstep(vec4(0.0), max(depth, vec4(0.001)), inside);
    return seen.x * seen.y * seen.z * seen.w;
}
#endif

void main()
{
    result = paint(texture(texture0, texCoord) * color);
    result.a *= 1.0 - isAdditive;
#ifdef SOFT
    result *= share();
#endif
}

