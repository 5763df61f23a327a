/*
 * Computes the easing curves that Get selects by EaseType. Each takes a start, an end and a
 * progress from 0 to 1, and scales a basic shape by the distance between the two. The InOut
 * variants mostly double the progress and join two half-size curves in the middle. Elastic curves
 * share Wave, and the higher powers share Power.
 */
namespace DEZidaz.Tween;

/// <summary>Easing functions. EaseOutExpo and EaseInOutExpo end just short of their goal.</summary>
public static class EaseCurve
{
    /// <summary>
    /// Sets how far the Back curves overshoot: EaseOutBack peaks at about 1.1 times the distance,
    /// near a progress of .58.
    /// </summary>
    private const float Back = 1.70158f;
    private const float BackInOut = Back * 1.525f;
    private const float Period = .3f;
    /// <summary>
    /// A quarter of a period, which makes Wave(0) equal to -1. The elastic curves rely on this to
    /// meet their start, end or middle.
    /// </summary>
    private const float Shift = Period / 4;

    /// <summary>
    /// Get uses the number of the EaseType as an index, so the order here must match that enum.
    /// </summary>
    private static readonly CustomCurve[] All =
    [
        Linear,
        EaseInQuad,
        EaseOutQuad,
        EaseInOutQuad,
        EaseInCubic,
        EaseOutCubic,
        EaseInOutCubic,
        EaseInQuart,
        EaseOutQuart,
        EaseInOutQuart,
        EaseInQuint,
        EaseOutQuint,
        EaseInOutQuint,
        EaseInSine,
        EaseOutSine,
        EaseInOutSine,
        EaseInExpo,
        EaseOutExpo,
        EaseInOutExpo,
        EaseInCirc,
        EaseOutCirc,
        EaseInOutCirc,
        Spring,
        EaseInBounce,
        EaseOutBounce,
        EaseInOutBounce,
        EaseInBack,
        EaseOutBack,
        EaseInOutBack,
        EaseInElastic,
        EaseOutElastic,
        EaseInOutElastic,
    ];

    /// <summary>Returns the easing function of a type; linear if the type is unknown.</summary>
    public static CustomCurve Get(EaseType type) => (uint)type < (uint)All.Length ? All[(int)type] : Linear;

    /// <summary>
    /// Limits the progress, so 1.2 still gives the end. Most of the other curves carry on past it.
    /// </summary>
    public static float Linear(float start, float end, float value) => start + (end - start) * Math.Clamp(value, 0, 1);

    public static float EaseInQuad(float start, float end, float value) => start + (end - start) * value * value;

    public static float EaseOutQuad(float start, float end, float value) => start - (end - start) * value * (value - 2);

    /// <summary>
    /// The progress runs from 0 to 2 here. From 0 to 100, a value of .25 gives 12.5 and .75 gives
    /// 87.5.
    /// </summary>
    public static float EaseInOutQuad(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        return start + (q < 1 ? half * q * q : -half * ((q - 1) * (q - 3) - 1));
    }

    public static float EaseInCubic(float start, float end, float value) => start + (end - start) * Power(value, 3);

    public static float EaseOutCubic(float start, float end, float value) =>
        start + (end - start) * (Power(value - 1, 3) + 1);

    public static float EaseInOutCubic(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        return start + half * (q < 1 ? Power(q, 3) : Power(q - 2, 3) + 2);
    }

    public static float EaseInQuart(float start, float end, float value) => start + (end - start) * Power(value, 4);

    /// <summary>
    /// An even power loses the sign of value - 1, hence the subtraction where the cubic curve adds.
    /// </summary>
    public static float EaseOutQuart(float start, float end, float value) =>
        start - (end - start) * (Power(value - 1, 4) - 1);

    public static float EaseInOutQuart(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        return start + (q < 1 ? half * Power(q, 4) : -half * (Power(q - 2, 4) - 2));
    }

    public static float EaseInQuint(float start, float end, float value) => start + (end - start) * Power(value, 5);

    public static float EaseOutQuint(float start, float end, float value) =>
        start + (end - start) * (Power(value - 1, 5) + 1);

    public static float EaseInOutQuint(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        return start + half * (q < 1 ? Power(q, 5) : Power(q - 2, 5) + 2);
    }

    public static float EaseInSine(float start, float end, float value) =>
        end - (end - start) * MathF.Cos(value * MathF.PI / 2);

    public static float EaseOutSine(float start, float end, float value) =>
        start + (end - start) * MathF.Sin(value * MathF.PI / 2);

    public static float EaseInOutSine(float start, float end, float value) =>
        start - (end - start) / 2 * (MathF.Cos(MathF.PI * value) - 1);

    /// <summary>
    /// Begins slightly past the start, by 2^-10 of the distance: about .1 on the way from 0 to 100.
    /// It reaches the end exactly.
    /// </summary>
    public static float EaseInExpo(float start, float end, float value) =>
        start + (end - start) * MathF.Pow(2, 10 * (value - 1));

    public static float EaseOutExpo(float start, float end, float value) =>
        start + (end - start) * (1 - MathF.Pow(2, -10 * value));

    public static float EaseInOutExpo(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        return start + half * (q < 1 ? MathF.Pow(2, 10 * (q - 1)) : 2 - MathF.Pow(2, -10 * (q - 1)));
    }

    /// <summary>
    /// The progress must not exceed 1, or the root of a negative number gives NaN.
    /// </summary>
    public static float EaseInCirc(float start, float end, float value) =>
        start - (end - start) * (MathF.Sqrt(1 - value * value) - 1);

    public static float EaseOutCirc(float start, float end, float value) =>
        start + (end - start) * MathF.Sqrt(1 - (value - 1) * (value - 1));

    public static float EaseInOutCirc(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        return start + (q < 1 ? -half * (MathF.Sqrt(1 - q * q) - 1) : half * (MathF.Sqrt(1 - (q - 2) * (q - 2)) + 1));
    }

    public static float Spring(float start, float end, float value)
    {
        // Needed for the power of 1 - value below, which would be NaN for a progress above 1.
        value = Math.Clamp(value, 0, 1);
        var weight = MathF.Sin(value * MathF.PI * (.2f + 2.5f * Power(value, 3))) * MathF.Pow(1 - value, 2.2f) + value;
        return start + (end - start) * weight * (1 + 1.2f * (1 - value));
    }

    /// <summary>
    /// EaseOutBounce run backwards and upside down, so the small bounces come first.
    /// </summary>
    public static float EaseInBounce(float start, float end, float value) =>
        end - EaseOutBounce(0, end - start, 1 - value);

    public static float EaseOutBounce(float start, float end, float value)
    {
        // Each case is a parabola with its lowest point at offset and height. As 7.5625 is 2.75
        // squared, the pieces meet at the full distance: at 2 / 2.75 the second gives .25 + .75 =
        // 1.
        var (offset, height) = value switch
        {
            < 1 / 2.75f => (0, 0f),
            < 2 / 2.75f => (1.5f / 2.75f, .75f),
            < 2.5f / 2.75f => (2.25f / 2.75f, .9375f),
            _ => (2.625f / 2.75f, .984375f),
        };
        return start + (end - start) * (7.5625f * (value - offset) * (value - offset) + height);
    }

    public static float EaseInOutBounce(float start, float end, float value) =>
        value < .5f
            ? start + EaseInBounce(0, end - start, value * 2) / 2
            : start + EaseOutBounce(0, end - start, value * 2 - 1) / 2 + (end - start) / 2;

    /// <summary>
    /// Moves backwards first: halfway through, it is about 9% of the distance before the start.
    /// </summary>
    public static float EaseInBack(float start, float end, float value) =>
        start + (end - start) * value * value * ((Back + 1) * value - Back);

    public static float EaseOutBack(float start, float end, float value)
    {
        var q = value - 1;
        return start + (end - start) * (q * q * ((Back + 1) * q + Back) + 1);
    }

    public static float EaseInOutBack(float start, float end, float value)
    {
        var half = (end - start) / 2;
        var q = value * 2;
        var r = q - 2;
        return start
            + half
                * (q < 1 ? q * q * ((BackInOut + 1) * q - BackInOut) : r * r * ((BackInOut + 1) * r + BackInOut) + 2);
    }

    /// <summary>
    /// The ends are handled apart, because at 0 the formula would leave a small remainder.
    /// </summary>
    public static float EaseInElastic(float start, float end, float value) =>
        value switch
        {
            0 => start,
            1 => end,
            _ => start - (end - start) * MathF.Pow(2, 10 * (value - 1)) * Wave(value - 1),
        };

    public static float EaseOutElastic(float start, float end, float value) =>
        value switch
        {
            0 => start,
            1 => end,
            _ => end + (end - start) * MathF.Pow(2, -10 * value) * Wave(value),
        };

    public static float EaseInOutElastic(float start, float end, float value)
    {
        if (value is 0 or 1)
            return value == 0 ? start : end;
        // Runs from -1 to 1. At 0 both formulas give the middle, so the halves join without a
        // jump.
        var q = value * 2 - 1;
        return value < .5f
            ? start - (end - start) / 2 * MathF.Pow(2, 10 * q) * Wave(q)
            : end + (end - start) / 2 * MathF.Pow(2, -10 * q) * Wave(q);
    }

    private static float Wave(float value) => MathF.Sin((value - Shift) * 2 * MathF.PI / Period);

    /// <summary>
    /// Expects an exponent of at least 1; anything lower returns the value unchanged.
    /// </summary>
    private static float Power(float value, int exponent)
    {
        var result = value;
        for (var i = 1; i < exponent; i++)
            result *= value;
        return result;
    }
}
