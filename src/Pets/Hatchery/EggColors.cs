namespace DEZidaz.Pet.Hatching;

/// <summary>Derives a pet's coat colors from its painted shell.</summary>
public static class EggColors
{
    /// <summary>Minimum number of pixels for a color to count.</summary>
    private const int Fewest = 11;

    /// <summary>
    /// Gives a pet from a single-colored egg a lighter belly and darker marks, so that its face stays visible.
    /// </summary>
    public static Color[] Shade(Color[] colors) =>
        colors is [var coat, var belly, var marks] && coat == belly && coat == marks
            ? [coat, Color.Lerp(coat, Color.White, .6f), Color.Lerp(coat, Color.Black, .3f)]
            : colors;

    /// <summary>Finds the three most frequent colors with a histogram; each is the average of its bin.</summary>
    public static Color[] FindMain(Color[] pixels)
    {
        const int steps = EggulatorEgg.COLOR_SPACE_STEP;
        const int power = EggulatorEgg.COLOR_SPACE_POWER;
        var counts = new int[steps * steps * steps];
        var sums = new Vector3[counts.Length];
        foreach (var pixel in pixels)
        {
            var bin = Step(pixel.R) << 2 * power | Step(pixel.G) << power | Step(pixel.B);
            counts[bin]++;
            sums[bin] += new Vector3(pixel.R, pixel.G, pixel.B);
        }
        var colors = new Color[EggulatorEgg.NUM_EGG_COLORS];
        Array.Fill(colors, Color.Blue);
        // The sort is stable: of two equally frequent bins, the one with less red comes first.
        var largest = Enumerable
            .Range(0, counts.Length)
            .Where(bin => counts[bin] >= Fewest)
            .OrderByDescending(bin => counts[bin])
            .Take(colors.Length)
            .ToArray();
        for (var i = 0; i < colors.Length; i++)
        {
            if (i < largest.Length)
            {
                var average = sums[largest[i]] / counts[largest[i]];
                colors[i] = new Color(average.X, average.Y, average.Z);
            }
            else if (i > 0)
                colors[i] = colors[i - 1];
        }
        return colors;

        static int Step(float value) => Math.Clamp((int)(value * (steps - 1)), 0, steps - 1);
    }
}
