// The shadow map's blur: first across from the depth (FIRST), then upwards.
in vec2 uv;
uniform sampler2D picture;
uniform vec2 way;                       // 1.3 texels, across or upwards
out vec2 moments;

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
        sum += k * texture(picture, uv + way * float(i)).rg;
#endif
        all += k;
    }
    moments = sum / all;
}
