namespace DEZidaz.Mail;

/// <summary>Web service client for e-mails to the parent of the child who is playing.</summary>
public static class MailService
{
    public const string ParamImageFile = "imageFile";
    public const string ParamEmailSubject = "emailSubject";
    public const string SendCertificateToParent = "SendCertificateToParent";
    public const string FirstLessonCompletion = "SendLessonCompletionEmail";
    public const string EndOfContentToParent = "EndOfContentToParent";

    /// <summary>Sends a certificate as a picture. The handler receives a <see cref="MailResponse"/>.</summary>
    public static void MailCertificateToParent(
        byte[] image,
        string subject,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Send(
            SendCertificateToParent,
            callback,
            userData,
            (ParamImageFile, Convert.ToBase64String(image)),
            (ParamEmailSubject, subject)
        );

    public static void MailFirstLessonCompletion(ServiceEventHandler? callback = null, object? userData = null) =>
        Send(FirstLessonCompletion, callback, userData);

    public static void MailEndOfContentToParent(ServiceEventHandler? callback, object? userData) =>
        Send(EndOfContentToParent, callback, userData);

    private static void Send(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> values
    ) =>
        ServiceCall<MailResponse>
            .Create(ServiceRequest.To(WebService.mEmailURL, method, callback, userData, values))
            .DoSet();
}
