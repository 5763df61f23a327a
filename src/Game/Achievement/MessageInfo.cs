namespace DEZidaz;

/// <summary>A message that waits for a user.</summary>
public class MessageInfo
{
    public int? UserMessageQueueID;
}
