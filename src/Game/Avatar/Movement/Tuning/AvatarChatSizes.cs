namespace DEZidaz.Avatar;

/// <summary>How much fits into a chat bubble.</summary>
[SceneRecord]
public class AvatarChatSizes
{
    public int _MaxLetters;
    public int _MaxWordLength;
}
