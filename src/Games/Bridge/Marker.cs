namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>An inch on the ruler.</summary>
public class Marker : Component
{
    public TextMesh mText;

    public string pText
    {
        get => mText.Content;
        set => mText.Content = value;
    }
}
