namespace DEZidaz;

/// <summary>What became of a mail.</summary>
public class MailResponse
{
    public MailResult Result;
    public List<string>? ErrorMessages;
}
