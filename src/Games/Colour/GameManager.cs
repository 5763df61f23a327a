namespace ZVQMiniGames.ArtStudio;

using System.Collections;

/// <summary>Each question is a page to colour. The child says itself when it is ready.</summary>
public class GameManager : QuestionGame
{
    /// <summary>After so many touches on the page the hand shows the way on.</summary>
    private const int Enough = 6;

    public UIMain _UIMain;
    public ArtStudioTutorialManager _Tutorial;
    public SoundClip? _DoneVO;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => _UIMain.FindNext(Enough) is { } next ? (next, null) : null;

    /// <summary>Nothing on the page is wrong.</summary>
    protected override object? FindState() => null;

    protected override IEnumerator Ask(Question question)
    {
        if (question.GetPicture() == null)
        {
            ZVDebug.LogError("Orvalo Content Error!");
            yield break;
        }
        yield return _UIMain.ShowPage(question.FindPart(AssetType.Image)!, mPairData);
        _Tutorial.Play(mPairData);
        yield return Wait.Until(() => _UIMain.pIsFinished);
        TakePart(_UIMain, null, true, true);
        yield return Answered();
        yield return Admire(Speech.Say(_DoneVO));
    }
}
