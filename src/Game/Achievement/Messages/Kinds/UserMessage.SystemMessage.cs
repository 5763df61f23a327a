namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message with news about the program itself.</summary>
    public class SystemMessage(MessageInfo inMessage) : GenericMessage(inMessage);
}
