namespace DEZidaz;

/// <summary>Request to send a parent the activation e-mail again.</summary>
public class ActivationReminderRequest
{
    public string? Email;
    public string? Pwd;
}
