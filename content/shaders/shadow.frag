#version 330
in vec4 tint;
out vec4 result;

void main()
{
    if (tint.a < 0.5) discard;
    float depth = gl_FragCoord.z;
    result = vec4(depth, depth * depth, 0.0, 1.0);
}
