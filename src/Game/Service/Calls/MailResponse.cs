namespace DEZidaz;

/// <summary>Result of sending an email.</summary>
public class MailResponse
{
    public MailResult Result;
    public List<string>? ErrorMessages;
}
