namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Something new to look at.</summary>
    public class PromoMessage(MessageInfo inMessage) : GenericMessage(inMessage);
}
