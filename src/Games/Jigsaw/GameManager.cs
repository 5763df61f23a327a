namespace ZVQMiniGames.Puzzle.Jigsaw;

using System.Collections;
using System.Globalization;

/// <summary>A picture from a story, cut into as many pieces as the lesson wants.</summary>
public class GameManager : Puzzle.GameManager
{
    public Pattern[] _PuzzlePatternData;

    /// <summary>The note of the set with the number of pieces.</summary>
    public string _GameSetupAttribute = "pieces";

    protected override IEnumerator Ask(Question question)
    {
        ResetGameSetup();
        if (question.GetPicture() is not { } picture)
        {
            ZVDebug.LogError("Texture Asset is Null");
            yield break;
        }
        _ = int.TryParse(_ContentManager.pQuestionResponse?.GetAttribute(_GameSetupAttribute), CultureInfo.InvariantCulture, out var count);
        mPuzzleItemData = [.. ((UIMain)_UIPuzzle).SetUpPuzzle(picture, GetPuzzleData(count)).Select(piece => new PuzzleItemUserData
        {
            _DraggableItemTexture = piece.Picture,
            _DraggableItemScale = piece.Picture.Size,
            _TargetContainerPosition = piece.Place,
        })];
        PuzzleItemUserData[] order = [.. mPuzzleItemData];
        Utilities.Shuffle(order);
        PuzzleUiSetup(order);
        yield return Solve();
        yield return Speech.End(PlaySFX(question.GetSound("SFX")));
    }

    /// <summary>The last pattern with so many pieces, or else the first.</summary>
    public Pattern GetPuzzleData(int pieces) => Array.FindLast(_PuzzlePatternData, pattern => pattern._Masks.Length == pieces) ?? _PuzzlePatternData[0];
}
