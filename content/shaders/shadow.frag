#version 330
out vec4 result;

void main()
{
    // Powers of the depth can be mixed: where some of them come from far below, light gets through.
    result = vec4(exp2(ShadowPower * (gl_FragCoord.z - 1.0)));
}
