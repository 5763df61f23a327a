namespace Zidaz.Services;

using System.Net;
using System.Net.Mail;
using System.Text;
using System.Text.Json;

/// <summary>The family's own way to send mail, if it has entered one in "mail-server.json" beside the database.</summary>
public sealed record MailServer
{
    public const string FileName = "mail-server.json";

    // A server that says nothing would keep a letter on its way for ever.
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    public required string Host { get; init; }
    public int Port { get; init; } = 587;

    /// <summary>Whether the line is enciphered.</summary>
    public bool IsSecure { get; init; } = true;
    public string User { get; init; } = "";
    public string Password { get; init; } = "";

    /// <summary>The sender's address.</summary>
    public required string From { get; init; }

    public static MailServer? Find(string dataFolder)
    {
        var file = Path.Combine(dataFolder, FileName);
        return File.Exists(file) ? JsonSerializer.Deserialize<MailServer>(File.ReadAllText(file)) : null;
    }

    public async Task Send(string to, string subject, string text, byte[]? picture)
    {
        using var letter = new MailMessage(From, to, subject, text);
        if (picture != null)
            letter.Attachments.Add(new Attachment(new MemoryStream(picture), "certificate.png", "image/png"));
        using var client = new SmtpClient(Host, Port) { EnableSsl = IsSecure };
        // Only a name before the @ needs it: a domain has a plain form, too.
        if (!Ascii.IsValid(letter.To[0].User))
            client.DeliveryFormat = SmtpDeliveryFormat.International;
        if (User.Length > 0)
            client.Credentials = new NetworkCredential(User, Password);
        using var limit = new CancellationTokenSource(Patience);
        await client.SendMailAsync(letter, limit.Token);
    }
}
