namespace Zidaz.Tests;

using System.Text.RegularExpressions;
using DEZidaz;
using Zidaz.Services;
using Group = Zidaz.Services.ThingGroup;

/// <summary>
/// Checks during a test that the game teaches nothing wrong, by comparing voice-overs with the screen. The name of an object that is
/// spoken after a touch must match an object under the finger, or anywhere on the screen if that was a button. Praise must follow a right
/// answer of the child.
/// </summary>
internal sealed class Witness
{
    private static readonly Curriculum Tables = new(Curriculum.FolderOf(BareServer.OptionsFor("")));

    private static readonly Group[] Groups = FindGroups();

    /// <summary>Maps the words of each question to the objects that are right answers to it.</summary>
    private static readonly ILookup<string, string> Members = Groups
        .SelectMany(group => group.Members, (group, thing) => (Say: WordsOf(group), Thing: Plain(thing)))
        .ToLookup(pair => pair.Say, pair => pair.Thing);

    private readonly List<string> mSaid = [];

    /// <summary>Names read aloud one after the other since the last praise.</summary>
    private readonly List<string> mRow = [];
    private Vector2[] mFingers = [];
    private HashSet<string> mTouched = [];
    private HashSet<string> mTouchedBefore = [];
    private HashSet<string> mInSight = [];
    private object? mTouchedFor;
    private (string Words, object? Question) mQuestion = ("", null);
    private string mAsked = "";
    private bool mIsOver;
    private bool mIsNamed;
    private bool mIsNamedWell;
    private (int Use, object? Lines) mHeard;
    private bool mIsComforted;

    /// <summary>The last number, if the voice is counting.</summary>
    private int mCounted;

    /// <summary>Descriptions of everything that was taught wrongly.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>
    /// True to switch off the checks, for children who don't wait for the voice: they can hear names from earlier touches.
    /// </summary>
    public bool IsAway { get; set; }

    /// <summary>Type of the game's questions, from the table games.tsv.</summary>
    private static string? Kind => Tables.Find("games", "game", Stage.Scene.Name)?["kind"];

    private static object? Question => Stage.FindFirst<ZVQMiniGames.MiniGameManager>()?.pQuestion;

    /// <summary>Called before a finger taps an object, or drags it to another position.</summary>
    public void Touch(params Vector2[] fingers)
    {
        if (IsAway)
            return;
        EndRow();
        mIsComforted = false;
        HashSet<string> touched = [.. See(fingers)];
        // The button that checks a row: if the row is right, it is read aloud.
        if (Kind == "order" && touched.Any(thing => thing.StartsWith("icon-", StringComparison.Ordinal)))
            mRow.Add("");
        mFingers = fingers;
        // Another touch of the same object doesn't start again, as its name may still follow. In the next question it can be a wrong answer.
        if (mTouched.SetEquals(touched) && mTouchedFor == Question)
            return;
        Judge();
        mTouchedFor = Question;
        mTouchedBefore = mTouched;
        mTouched = touched;
        mInSight = [.. See(null)];
        // Ignore the last question that was heard if a new one has appeared: a quick child answers before hearing it.
        mAsked = mQuestion.Question == Question ? mQuestion.Words : "";
        mIsOver = mIsNamed = mIsNamedWell = false;
        mSaid.Clear();
    }

    /// <summary>Called after each tick. Checks a voice-over when it begins.</summary>
    public void Listen()
    {
        if (
            IsAway
            || SoundChannel.FindChannel(Speech.Pool, "VOChannel") is not { pIsPlaying: true } voice
            || mHeard == (voice.pUse, voice.pClipQueue)
        )
            return;
        mHeard = (voice.pUse, voice.pClipQueue);
        string[] said =
        [
            .. (voice.pClipQueue is { Length: > 0 } queue ? queue : [voice.pClip]).Select(clip =>
                Path.GetFileNameWithoutExtension(clip!.Name)
            ),
        ];
        mCounted = said is [var number] && number == $"number-{mCounted + 1}" ? mCounted + 1 : 0;
        if (!mIsOver)
            Compare([.. said.TakeWhile(line => !IsQuestion(line))]);
        Follow(said);
        CheckPraise(said);
        if (!Array.Exists(said, IsQuestion))
            return;
        var words = string.Join(' ', said.SkipWhile(line => !IsQuestion(line)));
        // In games with pairs, touching a thing that stands for a group asks for its members: a red pot asks for red things.
        if (
            Kind == "pair"
            && mSaid.Count == 0
            && !mIsOver
            && Members.Contains(words)
            && Array.Exists(Groups, group => mTouched.Contains(group.Show + ".png"))
            && !Array.Exists(Groups, group => WordsOf(group) == words && mTouched.Contains(group.Show + ".png"))
        )
            Faults.Add($"{Stage.Scene.Name}: {string.Join(", ", mTouched)} asks {words}");
        mQuestion = (words, Question);
        mIsOver = true;
    }

    /// <summary>Reports the last touched object if it was given a wrong name.</summary>
    public void Judge()
    {
        // After three mistakes, the game makes a move itself and names another object.
        if (mIsNamed && !mIsNamedWell && mSaid.Count(line => line.StartsWith("comfort-", StringComparison.Ordinal)) < 3)
            Faults.Add($"{Stage.Scene.Name}: {string.Join(", ", mTouched)} is called {string.Join(' ', mSaid)}");
        mIsNamed = false;
    }

    private void Compare(string[] said)
    {
        mSaid.AddRange(said);
        string[] names = [.. said.Select(Look).Where(look => look.Length > 0)];
        if (names.Length == 0)
            return;
        var things = mTouched
            .Where(thing => thing[0] == '=' || thing.EndsWith(".png", StringComparison.Ordinal))
            .ToArray();
        // A hopper eats what is on its tile, not what is touched.
        var isButton =
            things.Length == 0
            || mTouched.Any(thing => thing.StartsWith("icon-", StringComparison.Ordinal))
            || Stage.FindFirst<ZVQMiniGames.Hop.Hopper>() != null;
        mIsNamed = true;
        mIsNamedWell |=
            Shows([.. mTouched, .. mTouchedBefore, .. See(mFingers)], names)
            // Counting aloud begins with one, and may go on after the touch.
            || isButton && (Shows([.. mInSight, .. See(null)], names) || said.Contains("number-1") || mCounted > 0)
            // The name can also be that of the question: "4 + 4" is called eight.
            || Shows([mAsked], names) && things.Any(thing => Members[mAsked].Contains(Plain(thing)));
        // In other types of games, a right object can be put in a wrong place.
        if (names.Length > 1 || !Members.Contains(mAsked) || Kind != "find")
            return;
        var isRight = Shows(Members[mAsked].Select(thing => ResultOf(thing) ?? thing), names);
        if (said.Any(line => line.StartsWith(isRight ? "comfort-" : "praise-", StringComparison.Ordinal)))
            Faults.Add($"{Stage.Scene.Name}, {mAsked}: {string.Join(' ', said)}");
    }

    /// <summary>Reports praise for a move of the game itself: the child was comforted and hasn't touched anything since.</summary>
    private void CheckPraise(string[] said)
    {
        mIsComforted |= said.Any(line => line.StartsWith("comfort-", StringComparison.Ordinal));
        if (
            mIsComforted
            && said.Any(line => line.StartsWith("praise-", StringComparison.Ordinal))
            && Stage.FindFirst<UIRewardsDBZVQ>() is not { pVisible: true }
            && Stage.FindFirst<ZVQMiniGames.MiniGameManager>() != null
            // A hopper may still be on its way from the touch before.
            && Stage.FindFirst<ZVQMiniGames.Hop.Hopper>() == null
        )
            Faults.Add($"{Stage.Scene.Name} praises its own move: {string.Join(' ', said)}");
    }

    /// <summary>
    /// Collects the names that are read aloud in games about order once a row is right: they must be a sequence of the curriculum.
    /// </summary>
    private void Follow(string[] said)
    {
        if (Kind == "order" && said is [var one] && Look(one).Length > 0 && mRow.Count > 0)
        {
            mRow.Add(one);
            return;
        }
        EndRow();
        if (said.Any(line => line.StartsWith("praise-", StringComparison.Ordinal)))
            mRow.Add(said[^1]);
    }

    private void EndRow()
    {
        if (mRow.Count > 3 && !Array.Exists(Tables.Table("sequences"), row => IsIn(row["items"], mRow.Skip(1))))
            Faults.Add($"{Stage.Scene.Name} reads {string.Join(' ', mRow)}");
        mRow.Clear();
    }

    private static bool IsIn(string row, IEnumerable<string> lines)
    {
        var items = new Queue<string>(row.Split(' '));
        return lines.All(line =>
        {
            while (items.TryDequeue(out var item))
                if (Shows([item], [Look(line)]))
                    return true;
            return false;
        });
    }

    private static Group[] FindGroups()
    {
        var words = new Vocabulary(Tables);
        return [.. Tables.Table("topics").SelectMany(topic => Group.Of(topic["skill"], Tables, words))];
    }

    private static string WordsOf(Group group) => string.Join(' ', group.Say);

    private static string Plain(string thing) => thing.Replace(".png", "").TrimStart('=');

    /// <summary>Returns the voice clip for what the child has counted or worked out, or null.</summary>
    private static string? ResultOf(string thing) => Vocabulary.ResultOf(thing) ?? Vocabulary.ResultOf("=" + thing);

    private static bool IsQuestion(string line) => Regex.IsMatch(line, "^(find|ask|chart|order|game|answer)-");

    /// <summary>Returns a regular expression for the object that a voice-over names, or "" if it names none.</summary>
    private static string Look(string line) =>
        Regex.Match(line, "^(word|number|shape|colour|day|month|letter|sound|like)-([^-]+)$") is { Success: true } match
            ? match.Groups[1].Value switch
            {
                "day" or "month" => $@"\b{match.Groups[2].Value[..3]}",
                "letter" or "sound" or "like" => $@"\b{match.Groups[2]}{{1,2}}\b",
                _ => $@"\b{match.Groups[2]}\b",
            }
            : "";

    private static bool Shows(IEnumerable<string> things, string[] looks) =>
        things
            .Select(thing => $"{thing} {ResultOf(Plain(thing))}")
            .Any(thing => Array.Exists(looks, look => Regex.IsMatch(thing, look, RegexOptions.IgnoreCase)));

    /// <summary>Returns the names of pictures, and texts as "=text": those under the fingers, or all that are visible.</summary>
    private static IEnumerable<string> See(Vector2[]? fingers) =>
        from part in Stage.FindAll<Graphic>().Concat<Component>(Stage.FindAll<FlatRenderer>())
        let thing = part switch
        {
            Text text => Read(text.Content),
            TextMesh text => Read(text.Content),
            RawImage { Texture: { } picture } => picture.Name,
            Image { Sprite: { } sprite } => sprite.Name,
            SpriteRenderer { Sprite: { } sprite } => sprite.Name,
            _ => "",
        }
        // The guide hand often lies over what the child touches.
        where
            thing.Length > 1
            && thing != "cursor-hand"
            && part.IsActive
            && (fingers == null || fingers.Any(finger => Covers(part, finger)))
        select NameOf(Uri.UnescapeDataString(thing));

    /// <summary>Returns a text as the curriculum writes it: a sum has a hyphen instead of a minus sign, and a single line.</summary>
    private static string Read(string text) =>
        "=" + (text.Any(char.IsLetter) ? text : text.Replace('−', '-').Replace("\n", ""));

    /// <summary>Replaces the name of a puzzle piece by that of its shape.</summary>
    private static string NameOf(string thing) =>
        thing.StartsWith("piece:", StringComparison.Ordinal)
            ? Tables.Table("puzzles").First(row => thing == $"piece:{row["page"]}.{row["piece"]}.png")["shape"] + ".png"
            : thing;

    private static bool Covers(Component part, Vector2 finger)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        var camera = Camera.Main;
        if (part is Graphic graphic)
        {
            graphic.Rect.GetWorldCorners(corners);
            camera = graphic.Canvas is { Mode: not CanvasMode.Overlay } canvas ? canvas.Camera : null;
        }
        else
        {
            var box = ((Renderer)part).WorldBox;
            (corners[0], corners[2]) = (box.Min, box.Max);
        }
        var (one, other) =
            camera == null
                ? (corners[0], corners[2])
                : (camera.WorldToScreen(corners[0]), camera.WorldToScreen(corners[2]));
        var (low, high) = (Vector3.Min(one, other), Vector3.Max(one, other));
        return low.X <= finger.X && finger.X <= high.X && low.Y <= finger.Y && finger.Y <= high.Y;
    }
}
