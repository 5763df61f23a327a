namespace DEZidaz;

/// <summary>Texts of an invitation to play against each other.</summary>
[SceneRecord]
public class ZVSocialChallenge
{
    public LocaleString _Title = new();
    public LocaleString _Message = new();
}
