namespace Zidaz.Tests;

using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using DEZidaz;

/// <summary>Waiting for speech, and recordings that match their text.</summary>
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

        public static IEnumerator Leave()
        {
            yield return Wait.Seconds(.2f);
            ResourceManager.LoadLevel("AlphabetSoundBox");
        }

        public IEnumerator AwaitSilence()
        {
            while (Speech.pIsSpeaking)
                yield return null;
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
    [TestCase("word-milk praise-1 intro-bee", "", "word-milk rest praise-1 rest intro-bee")]
    [TestCase("sound-box-find letter-m", "", "sound-box-find letter-m")]
    [TestCase("number-1 number-2", "", "number-1 number-2")]
    [TestCase("phoneme-p phoneme-e phoneme-n", "", "phoneme-p rest phoneme-e rest phoneme-n")]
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
                name == "patience" ? Speech.Timeout
                : name == "rest" ? .25f
                : Clip(name) is { } clip ? clip.Length
                : 0
            );
        Assert.That(Clock.Game - began, Is.EqualTo(seconds).Within(.1));
    }

    [Test]
    public void NobodySpeaksOnIntoTheNextPlace()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        var speaker = new SceneObject("Speaker").Add<Speaker>();
        speaker.StartRoutine(Speaker.Leave());
        speaker.StartRoutine(speaker.Talk([Clip("cheer")]));
        speaker.StartRoutine(speaker.AwaitSilence());
        game.RunUntil(() => speaker == null, "the next place");
        Assert.That(speaker.IsDone, Is.False);
    }

    /// <summary>Fails if a line in the table has changed and workshop/sound/voices.py hasn't generated its audio again.</summary>
    [Test]
    public void EachClipSaysItsLine()
    {
        var readings = Rows("workshop/sound/readings.tsv").ToDictionary(row => row[0], row => row[1]);
        var verses = Rows("workshop/sound/verses.tsv").ToLookup(row => row[0]);
        var take = Regex.Match(Read("workshop/sound/voices.py"), @"(?<=\nTAKE = )\d+").Value;
        Assert.That(
            from line in Rows("content/voices/lines.tsv")
            where !verses.Contains(line[0])
            let spoken = readings.GetValueOrDefault(line[0], line[2])
            let digest = SHA1.HashData(Encoding.UTF8.GetBytes($"{spoken}\0{line[1]}\0{take}"))
            // Recordings of people don't contain a hash of their text.
            let made = Regex.Match(Read($"content/voices/{line[0]}.ogg"), "(?<=made=).{12}").Value
            where made != "" && made != Convert.ToHexStringLower(digest)[..12]
            select line[0],
            Is.Empty
        );

        static string Read(string path) => File.ReadAllText(Path.Combine(ContentFolder.FindProject()!, path));

        static IEnumerable<string[]> Rows(string path) =>
            Read(path).Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(row => row.Split('\t'));
    }

    /// <summary>Steps of guides with a fixed length: the next step would cut off a longer line.</summary>
    [Test]
    public void EachGuideLetsItsLineEnd() =>
        Assert.That(
            from file in Directory.EnumerateFiles(
                Path.Combine(ContentFolder.FindProject()!, "src"),
                "*.xml",
                SearchOption.AllDirectories
            )
            from Match step in Regex.Matches(
                File.ReadAllText(file),
                "<_TutSteps [^>]*_VO=\"([^\"]+)\"[^>]*>\\s*<_StepDetails [^>]*_StepTimeSeconds=\"([^\"]+)\""
            )
            where Clip(step.Groups[1].Value)?.Length > float.Parse(step.Groups[2].Value)
            select step.Groups[1].Value,
            Is.Empty
        );

    // A WAV file with a single sample is a placeholder for a sound in an archive, which doesn't exist here.
    private static SoundClip? Clip(string name) =>
        name == "away"
            ? SoundClip.Decode(
                "Away.wav",
                Convert.FromBase64String("UklGRgAAAABXQVZFZm10IBAAAAABAAEAQB8AAIA+AAACABAAZGF0YQIAAAAAAA==")
            )
            : Library.Load<SoundClip>(name);
}
