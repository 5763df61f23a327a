namespace ZVQMiniGames;

/// <summary>Repeats the question when the object that shows it is tapped.</summary>
public class AsksAgain : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent eventData)
    {
        if (!Speech.pIsSpeaking && Stage.FindFirst<MiniGameManager>() is { } game)
            game.OnSpeakerClick();
    }
}
