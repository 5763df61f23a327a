namespace Zidaz.Tests;

using System.Collections;
using DEZidaz;

public class SpeechTests
{
    private static readonly Dictionary<string, Action> Meanwhile = new()
    {
        [""] = () => { },
        ["muted"] = () => SoundChannel.MuteAll(true),
        ["stopped"] = SoundChannel.StopAll,
        ["another voice"] = () => SoundChannel.Play(Clip("cheer"), Speech.Pool, true),
        ["no channels"] = () => StageObject.Destroy(SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.Owner),
    };

    private sealed class Speaker : Component
    {
        public bool IsDone;

        public IEnumerator Talk(SoundClip?[] lines)
        {
            yield return Speech.Say(lines);
            IsDone = true;
        }
    }

    [TestCase("pop tap", "", "pop tap")]
    [TestCase("pop unknown tap", "", "pop tap")]
    [TestCase("pop tap", "muted", "pop tap")]
    [TestCase("pop tap", "stopped", "")]
    [TestCase("pop tap", "another voice", "")]
    [TestCase("pop tap", "no channels", "")]
    [TestCase("unknown", "", "")]
    [TestCase("away tap", "", "patience")]
    public void WhoWaitsForItAlwaysGoesOn(string lines, string meanwhile, string waited)
    {
        Stage.Reset();
        Library.Load<Template>("PfSoundChannels")!.Copy();
        Finger.Ticks(2);
        var speaker = new SceneObject("Speaker").Add<Speaker>();
        speaker.StartRoutine(speaker.Talk([.. lines.Split(' ').Select(Clip)]));
        Meanwhile[meanwhile]();
        var began = Clock.Game;
        while (!speaker.IsDone && Clock.Game < began + 10)
            Stage.Tick();
        var seconds = waited
            .Split(' ')
            .Sum(name =>
                name == "patience" ? Speech.Patience
                : Clip(name) is { } clip ? clip.Length
                : 0
            );
        Assert.That(Clock.Game - began, Is.EqualTo(seconds).Within(.1));
    }

    // A wave of one sample stands for a sound in an archive, which isn't there.
    private static SoundClip? Clip(string name) =>
        name == "away"
            ? SoundClip.Decode(
                "Away.wav",
                Convert.FromBase64String("UklGRgAAAABXQVZFZm10IBAAAAABAAEAQB8AAIA+AAACABAAZGF0YQIAAAAAAA==")
            )
            : Library.Load<SoundClip>(name);
}
