#version 330
in vec2 texCoord;
out vec4 result;
// A picture of the world that was painted without the graphics card, and how far everything in it is.
uniform sampler2D texture0;
uniform sampler2D depths;
// The picture's share of the textures, and half a pixel of theirs.
uniform vec4 parameters;

void main()
{
#ifdef ENLARGED
    vec2 place = min(texCoord * parameters.xy, parameters.xy - parameters.zw);
    result = texture(texture0, place);
    gl_FragDepth = texture(depths, place).r;
#else
    ivec2 place = ivec2(gl_FragCoord.xy);
    result = texelFetch(texture0, place, 0);
    gl_FragDepth = texelFetch(depths, place, 0).r;
#endif
}
