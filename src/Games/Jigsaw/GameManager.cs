namespace ZVQMiniGames.Puzzle.Jigsaw;

using System.Collections;
using System.Globalization;

/// <summary>
/// Manager of the jigsaw game: the child puts together a picture from a story, cut into as many pieces as the lesson wants.
/// </summary>
public class GameManager : Puzzle.GameManager
{
    /// <summary>Played when the picture is complete, before the picture's own sound.</summary>
    public SoundClip? _CompleteSFX;

    /// <summary>Played when a piece falls back into the tray.</summary>
    public SoundClip? _PieceDropSFX;
    public Pattern[] _PuzzlePatternData;

    /// <summary>Attribute of the question set that gives the number of pieces.</summary>
    public string _GameSetupAttribute = "pieces";

    /// <summary>Sound that belongs to the picture, such as that of an animal.</summary>
    private SoundClip? mItemSFX;

    protected override IEnumerator Ask(Question question)
    {
        ResetGameSetup();
        _ = int.TryParse(
            _ContentManager.pQuestionResponse?.GetAttribute(_GameSetupAttribute),
            CultureInfo.InvariantCulture,
            out var count
        );
        mPuzzleItemData = ((UIMain)_UIPuzzle).SetQuestion(question, GetPuzzleData(count));
        if (mPuzzleItemData.Length == 0)
            yield break;
        mItemSFX = question.GetSound("SFX");
        AddPuzzlePiecesToMenu();
        yield return Solve();
    }

    /// <summary>Returns the last pattern with this number of pieces, or else the first one.</summary>
    public Pattern GetPuzzleData(int pieces) =>
        Array.FindLast(_PuzzlePatternData, pattern => pattern._Masks.Length == pieces) ?? _PuzzlePatternData[0];

    public override void SnapBack(UIWidget piece)
    {
        base.SnapBack(piece);
        Effects.Play(_PieceDropSFX);
    }

    /// <summary>All waiting pieces have the same scale, so that a small piece also looks small.</summary>
    protected override float FindMenuScale(PuzzleItemUserData data, Vector2 room) =>
        MathF.Min(((UIMain)_UIPuzzle)._PieceScaleFactor, mPuzzleItemData.Min(piece => base.FindMenuScale(piece, room)));

    protected override IEnumerator PuzzleCompleted()
    {
        yield return Speech.End(PlaySFX(_CompleteSFX));
        yield return Speech.End(PlaySFX(mItemSFX));
    }

    private void AddPuzzlePiecesToMenu()
    {
        PuzzleItemUserData[] order = [.. mPuzzleItemData];
        Utilities.Shuffle(order);
        PuzzleUiSetup(order);
    }
}
