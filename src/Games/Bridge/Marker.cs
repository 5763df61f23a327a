namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>Mark for one inch on the ruler, with its number.</summary>
public class Marker : Component
{
    public TextMesh mText;

    public string pText
    {
        get => mText.Content;
        set => mText.Content = value;
    }
}
