namespace DEZidaz;

public class ActivationReminderRequest
{
    public string? Email;
    public string? Pwd;
}
