namespace ZVQMiniGames;

/// <summary>On whatever shows a question: who touches it hears the question again.</summary>
public class AsksAgain : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent eventData)
    {
        if (!Speech.pIsSpeaking && Stage.FindFirst<MiniGameManager>() is { } game)
            game.OnSpeakerClick();
    }
}
