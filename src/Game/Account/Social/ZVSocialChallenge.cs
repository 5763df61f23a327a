namespace DEZidaz;

/// <summary>An invitation to play against each other.</summary>
[SceneRecord]
public class ZVSocialChallenge
{
    public LocaleString _Title = new();
    public LocaleString _Message = new();
}
