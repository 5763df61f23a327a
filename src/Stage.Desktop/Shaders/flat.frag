// Premultiplied alpha. With "glow" 0 the colors are added to the background (additive blending).
in vec2 vCoordinate;
in vec4 vColor;
in float vFog;
uniform sampler2D picture;
uniform vec3 skyTop, skyLow;
uniform vec2 skyRamp;
uniform float glow;
out vec4 color;

void main()
{
    vec4 c = texture(picture, vCoordinate) * vColor;
    vec3 behind = mix(skyLow, skyTop, smoothstep(.1, 1., gl_FragCoord.y * skyRamp.x + skyRamp.y)) * c.a;
    color = vec4(mix(c.rgb, behind * glow, vFog), c.a * glow);
}
