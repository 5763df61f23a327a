namespace DEZidaz;

/// <summary>
/// Decides how long the voice rests before a line: a moment between two sentences, as people do, and until the sound of a right or wrong
/// answer has been heard, which the voice would drown.
/// </summary>
internal static class SpeechRests
{
    private const float BetweenSentences = .25f;
    private const float AfterSign = .35f;

    /// <summary>Speaker of the sounds of letters. Each is heard on its own, as children are to put them together themselves.</summary>
    private const string Phonics = "phonics";

    /// <summary>Speakers whose lines are whole although they don't end with a period: letters and their sounds.</summary>
    private static readonly string[] Spellers = ["speller", Phonics];

    /// <summary>Sounds of right and wrong answers: also the munch of a right tile, and the piece that fits.</summary>
    private static readonly string[] Signs = [Effects.Right, Effects.Wrong, "pet-eat", "piece-in"];

    private static readonly Lazy<Dictionary<string, Line>> Lines = new(static () =>
        (
            from row in (Library.Load<TextAsset>("lines")?.Text ?? "").Split('\n')
            let cells = row.TrimEnd().Split('\t')
            where cells.Length == 3
            select (Key: cells[0], Line: Read(cells[1], cells[2]))
        ).ToDictionary(static row => row.Key, static row => row.Line)
    );

    private static SoundClip? mLast;
    private static double mEnded;
    private static SceneObject? mSign;

    static SpeechRests() => Stage.Resetting += () => (mLast, mSign) = (null, null);

    private readonly record struct Line(bool IsWhole, bool IsShort);

    /// <summary>Called when a line has been spoken to its end.</summary>
    public static void End(SoundClip? line) => (mLast, mEnded) = (line, Clock.Game);

    /// <summary>Called while no line is waiting: the voice lowers all other sounds again.</summary>
    public static void EndSign()
    {
        StageObject.DestroyNow(mSign);
        mSign = null;
    }

    /// <summary>Returns the seconds of silence before a line that is about to start.</summary>
    public static float Before(SoundClip line)
    {
        EndSign();
        var afterSign = FindSign() is { } sign ? AfterSign - (float)(Clock.Game - sign.pUseTime) : 0;
        if (afterSign > 0)
        {
            // The sign is heard at full volume in the meantime.
            mSign = new SceneObject("Sign");
            mSign.Add<GlobalVolumeModifier>();
        }
        var afterLine = IsSeparate(mLast, line) ? BetweenSentences - (float)(Clock.Game - mEnded) : 0;
        return Math.Max(Math.Max(afterSign, afterLine), 0);
    }

    private static SoundChannel? FindSign() =>
        SoundChannel
            .pChannelPools.Find(pool => pool.pName == Effects.Pool)
            ?.pChannels.Find(channel =>
                channel != null
                && channel.pIsPlaying
                && Signs.Contains(channel.pClipName)
                && Clock.Game - channel.pUseTime < AfterSign
            );

    /// <summary>True between two sentences, but not within one ("Find the letter", "M") or a list ("One.", "Two.").</summary>
    private static bool IsSeparate(SoundClip? last, SoundClip next) =>
        Find(last) is { IsWhole: true } before && !(before.IsShort && Find(next) is { IsShort: true });

    private static Line? Find(SoundClip? clip) =>
        clip != null && Lines.Value.TryGetValue(Utilities.RemoveFileExtension(clip.Name), out var line) ? line : null;

    private static Line Read(string speaker, string text) =>
        new(
            text.TrimEnd('"')[^1] is '.' or '!' or '?' || Spellers.Contains(speaker),
            speaker != Phonics && text[^1] is not ('!' or '?') && text.Count(' ') <= 1
        );
}
