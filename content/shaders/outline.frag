#version 330
in vec4 paint;
in vec4 tint;
in vec4 flash;
out vec4 result;

void main()
{
    if (tint.a < 0.99) discard;
    // A deep shade of the paint itself draws softer lines than black.
    result = vec4(mix(paint.rgb * paint.rgb * 0.22 + vec3(0.07, 0.03, 0.12), flash.rgb, flash.a * 0.6), 1.0);
}
