namespace DEZidaz;

public partial class UserMessage
{
    /// <summary>Message that promotes something new.</summary>
    public class PromoMessage(MessageInfo inMessage) : GenericMessage(inMessage);
}
