uniform vec4 tint;
out vec4 color;

void main()
{
    color = vec4(tint.rgb, 1) * tint.a;
}
