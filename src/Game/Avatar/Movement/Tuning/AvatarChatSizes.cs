namespace DEZidaz.Avatar;

/// <summary>Limits for the text in a chat bubble.</summary>
[SceneRecord]
public class AvatarChatSizes
{
    public int _MaxLetters;
    public int _MaxWordLength;
}
