namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>News of the program itself.</summary>
    public class SystemMessage(MessageInfo inMessage) : GenericMessage(inMessage);
}
