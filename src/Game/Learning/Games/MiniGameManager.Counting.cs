namespace ZVQMiniGames;

using System.Collections;
using System.Globalization;
using DEZidaz.Tween;

/// <summary>
/// Counting together: if a child has made two mistakes in a question about how many, the things on the card are counted aloud, and each
/// of them grows at its number. Nothing waits for it, and it ends as soon as the child goes on.
/// </summary>
public partial class MiniGameManager
{
    private const int MissesBeforeCounting = 2;
    private const float Growth = 1.4f;
    private const float GrowTime = .2f;

    /// <summary>The picture on which things are being counted, and which should stay in sight; null at other times.</summary>
    protected Component? mCounted;

    /// <summary>True until the counting has ended. The guide hand waits, as it would cover what is counted.</summary>
    private bool mIsCounting;

    private void PlayDueHint()
    {
        if (!mIsCounting)
            PlayHint();
    }

    /// <summary>Coroutine for the second mistake. Does nothing if the question isn't about numbers.</summary>
    private IEnumerator CountTogether()
    {
        mIsCounting = FindNumbers().Length > 0;
        if (mIsCounting)
            yield return Count();
        mCounted = null;
        mIsCounting = false;
    }

    private IEnumerator Count()
    {
        var question = mQuestion;
        bool IsWanted() => question == mQuestion && mMistakes.pCount == MissesBeforeCounting;

        // Wait for the comforting words, which only begin later in this tick.
        do yield return null;
        while (IsWanted() && (Speech.pIsSpeaking || FindMove(true) == null));
        if (!IsWanted() || FindCountable() is not { } card || TextureOf(card) is not { } picture)
            yield break;
        string[]? spots = null;
        ResourceManager.Load(
            OrvaloContentManager.GetContentURL(Path.ChangeExtension(picture.Name, ".spots.txt")),
            Loaded<string>.Then(text => spots = (text ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries)),
            ResourceType.TEXT_ASSET
        );
        yield return Wait.While(() => spots == null);
        mCounted = card;
        foreach (var spot in spots!)
        {
            if (!IsWanted() || Speech.pIsSpeaking || card == null || TextureOf(card) != picture)
                break;
            ResetIdle();
            var numbers = Array.ConvertAll(spot.Split(' '), text => float.Parse(text, CultureInfo.InvariantCulture));
            Grow(card, new Rect(numbers[1], 1 - numbers[2] - numbers[4], numbers[3], numbers[4]));
            yield return Speech.Say(Library.Load<SoundClip>($"number-{numbers[0]}"));
        }
    }

    /// <summary>Returns the right answers if their names are numbers.</summary>
    private Answer[] FindNumbers() =>
        [
            .. pAskedTogether
                .SelectMany(question => question?.Answers ?? [])
                .Where(answer =>
                    answer.IsCorrectAnswer
                    && answer.GetChosenName().OrNull()?.Name.StartsWith("number-", StringComparison.Ordinal) == true
                ),
        ];

    /// <summary>Returns the picture of the right answer, or the question's if the answer is written; null if neither is there.</summary>
    private Component? FindCountable()
    {
        if (FindMove(true) is not { } move)
            return null;
        var place = OnScreen(move.What);
        var shown = Stage
            .FindAll<Graphic>()
            .Concat<Component>(Stage.FindAll<SpriteRenderer>())
            .Where(IsShown)
            .ToArray();
        return FindNearest(FindNumbers()) ?? FindNearest(pAskedTogether);

        Component? FindNearest(IEnumerable<Base?> contents)
        {
            var pictures = contents.Select(content => content.GetPicture().OrNull()?.Name).OfType<string>().ToHashSet();
            return shown
                .Where(card => TextureOf(card) is { } picture && pictures.Contains(picture.Name))
                .MinBy(card => Vector3.Distance(OnScreen(card.Owner), place));
        }
    }

    private static Texture? TextureOf(Component card) =>
        card switch
        {
            RawImage image => image.Texture,
            Image image => image.Sprite.OrNull()?.Texture,
            SpriteRenderer sprite => sprite.Sprite.OrNull()?.Texture,
            _ => null,
        };

    private static bool IsShown(Component card) =>
        card switch
        {
            Graphic graphic => graphic.Enabled && graphic.Color.A > 0,
            SpriteRenderer sprite => sprite.Enabled,
            _ => false,
        };

    /// <summary>Makes a part of a picture grow for a moment, as if the thing there came closer.</summary>
    /// <param name="part">In fractions of the picture, from its lower left corner.</param>
    private static void Grow(Component card, Rect part)
    {
        var picture = TextureOf(card)!;
        var thing = new SceneObject("Counted", card.Owner, rect: card is Graphic) { Layer = card.Owner.Layer };
        if (card is SpriteRenderer whole)
        {
            var size = new Vector2(picture.Width, picture.Height);
            var closer = thing.Add<SpriteRenderer>();
            closer.Sprite = Sprite.Create(
                picture,
                new Rect(part.X * size.X, part.Y * size.Y, part.Width * size.X, part.Height * size.Y),
                new Vector2(.5f),
                whole.Sprite!.PixelsPerUnit
            );
            closer.SortingOrder = whole.SortingOrder + 1;
            thing.Transform.LocalPosition = new Vector3(
                (part.Center - whole.Sprite.Pivot) * size / whole.Sprite.PixelsPerUnit,
                0
            );
        }
        else
        {
            var size = ((RectTransform)card.Transform).Size;
            if (card is RawImage { KeepAspect: true } or Image { KeepAspect: true })
                size =
                    new Vector2(picture.Width, picture.Height)
                    * Math.Min(size.X / picture.Width, size.Y / picture.Height);
            var closer = thing.Add<RawImage>();
            closer.Texture = picture;
            closer.Part = part;
            closer.IsTarget = false;
            closer.Rect.SizeDelta = part.Size * size;
            closer.Rect.AnchoredPosition = (part.Center - new Vector2(.5f)) * size;
        }
        Tween.ScaleTo(
            thing,
            Vector2.One,
            new Vector2(Growth),
            new TweenParam(GrowTime, 0, 1, true, EaseType.EaseOutQuad, _ => Destroy(thing))
        );
    }
}
