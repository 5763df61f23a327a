// Blurs the shadow map in two passes: horizontally from the depth buffer (FIRST), then vertically. Stores the mean depth and its standard deviation, for which 16 bits are precise enough.
in vec2 uv;
uniform sampler2D picture;
uniform vec2 way;                       // 1.3 texels, horizontally or vertically
out vec2 depths;

void main()
{
    vec2 sum = vec2(0);
    float all = 0.;
    for (int i = -5; i <= 5; i++)
    {
        float k = exp(-float(i * i) * .154);
#ifdef FIRST
        float d = texture(picture, uv + way * float(i)).r;
        sum += k * vec2(d, d * d);
#else
        vec2 d = texture(picture, uv + way * float(i)).rg;
        sum += k * vec2(d.x, d.x * d.x + d.y * d.y);
#endif
        all += k;
    }
    sum /= all;
    depths = vec2(sum.x, sqrt(max(sum.y - sum.x * sum.x, 0.)));
}
