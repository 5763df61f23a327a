namespace DEZidaz;

public enum MailResult
{
    Sent = 0,
    MissingTemplateData = 5,
    TemplateNotFound = 10,
    ValidationFailure = 15,
    AlreadySent = 16,
    ServiceError = 999,
}
