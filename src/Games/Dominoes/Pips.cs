namespace ZVQMiniGames.Dominoes;

/// <summary>Half a domino: a word, or a picture. It can be read however the domino lies.</summary>
public class Pips : ContentDisplayer
{
    private const float Width = .8f, SmallestLetters = .0014f, LargestLetters = .0042f, Step = .0001f;

    public void DoSetup(RhymData word)
    {
        SetDisplayContent(word.pAnswer.GetPicture(), word.pText);
        if (_Text!.Content.Length > 0) _Text.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(_Text, Width, _Text.Content, SmallestLetters, LargestLetters, Step);
    }

    protected override void LateUpdate() => Transform.Rotation = Maths.Turn(90, 0, 0);
}
