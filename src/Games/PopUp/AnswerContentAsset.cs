namespace ZVQMiniGames.Popup;

/// <summary>What a box shows while it is up: the picture or the text of an answer.</summary>
public class AnswerContentAsset
{
    public Answer? pAnswer { get; init; }
    public Texture? _Texture;
    public string _Text = "";
    public bool _IsCorrectAnswer;
}
