#version 330
in vec2 texCoord;
in vec4 color;
out vec4 result;
uniform sampler2D texture0;
// x: how grey, 0 to 1.
uniform vec4 parameters;

void main()
{
    vec4 seen = texture(texture0, texCoord) * color;
    float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11)) * 0.9;
    result = vec4(mix(seen.rgb, vec3(light), parameters.x), seen.a);
}
