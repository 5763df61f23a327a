namespace Zidaz.Tests;

using System.Diagnostics;

/// <summary>
/// Benchmark of the audio mixer. Run by hand: dotnet test tests/Stage -c Release --filter SoundSpeedTests. The target
/// is 2 % of a core for 32 sounds.
/// </summary>
[Explicit]
public class SoundSpeedTests
{
    [Test]
    public void ThirtyTwoSoundsAtOnce()
    {
        var folder = Path.Combine(ContentFolder.FindProject()!, "content");
        var files = Directory
            .GetFiles(Path.Combine(folder, "voices"), "*.ogg")
            .Take(31)
            .Append(Path.Combine(folder, "music/menu.ogg"))
            .ToArray();
        var start = Stopwatch.GetTimestamp();
        var clips = files.Select(file => SoundData.Read(File.ReadAllBytes(file))!).ToArray();
        TestContext.Out.WriteLine(
            $"{clips.Length} clips read in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms"
        );
        foreach (var pass in new[] { "first", "second" })
        {
            var voices = clips.Select(clip => new SoundVoice(clip, 0) { Volume = .1f, Loops = true }).ToArray();
            var block = new float[1024];
            var longest = 0d;
            var began = Stopwatch.GetTimestamp();
            const int Seconds = 20;
            for (var i = 0; i < Seconds * 44100 / 512; i++)
            {
                var from = Stopwatch.GetTimestamp();
                foreach (var voice in voices)
                    voice.Mix(block, 44100);
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(from).TotalMilliseconds);
            }
            TestContext.Out.WriteLine(
                $"{pass} time: {Stopwatch.GetElapsedTime(began).TotalSeconds / Seconds:0.00 %} of a core, {longest:0.0} ms for the slowest block"
            );
        }
    }
}
