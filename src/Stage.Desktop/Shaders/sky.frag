uniform vec3 skyTop, skyLow;
uniform vec2 skyRamp;
out vec4 color;

void main()
{
    color = vec4(mix(skyLow, skyTop, smoothstep(.1, 1., gl_FragCoord.y * skyRamp.x + skyRamp.y)), 1);
}
