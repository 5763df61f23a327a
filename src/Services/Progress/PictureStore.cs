namespace Zidaz.Services;

using DEZidaz.ImageData;
using Microsoft.AspNetCore.Http;

/// <summary>Stores children's pictures by type and slot. Each upload gets a new URL that nobody can guess.</summary>
public sealed class PictureStore : Service
{
    private const string FileName = "/picture.png";
    private const int MaxSlots = 4096;

    public override string Path => "/ContentServer/Pictures/";

    public override string[] Migrations =>
        [
            "CREATE TABLE pictures (child INTEGER NOT NULL REFERENCES children ON DELETE CASCADE, type TEXT NOT NULL, slot INTEGER NOT NULL, record TEXT NOT NULL, stamp TEXT NOT NULL UNIQUE, file BLOB NOT NULL, PRIMARY KEY (child, type, slot))",
        ];

    internal static ImageData? Find(Database database, long child, Call call) =>
        database
            .Rows(
                row => (Record: row.GetString(0), Stamp: row.GetString(1)),
                "SELECT record, stamp FROM pictures WHERE child = @0 AND type = @1 AND slot = @2",
                child,
                call["imageType"],
                call.Int("imageSlot")
            )
            .Select(row => Describe(row.Record, row.Stamp))
            .FirstOrDefault();

    internal static bool Save(Database database, long child, Call call)
    {
        var record = call["contentXml"];
        var slot = call.Int("imageSlot", -1);
        _ = call.Record<ImageData>("contentXml");
        byte[] file;
        try
        {
            file = Convert.FromBase64String(call["imageFile"]);
        }
        catch (FormatException)
        {
            throw new CallException(400, "imageFile is no Base64");
        }
        if (!file.AsSpan().StartsWith((ReadOnlySpan<byte>)[0x89, (byte)'P', (byte)'N', (byte)'G']))
            throw new CallException(400, "imageFile is no PNG");
        if (slot is < 0 or >= MaxSlots || call["imageType"].Length is 0 or > 32)
            throw new CallException(400, "no such slot");
        database.Execute(
            "INSERT OR REPLACE INTO pictures (child, type, slot, record, stamp, file) VALUES (@0, @1, @2, @3, @4, @5)",
            child,
            call["imageType"],
            slot,
            record,
            Guid.NewGuid().ToString("N"),
            file
        );
        return true;
    }

    internal static bool Delete(Database database, long child, Call call) =>
        database.Execute(
            "DELETE FROM pictures WHERE child = @0 AND type = @1 AND slot = @2",
            child,
            call["imageType"],
            call.Int("imageSlot")
        ) >= 0;

    /// <summary>Returns false if another handler is responsible for the path.</summary>
    internal static async Task<bool> TryHandle(Database database, HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (!HttpMethods.IsGet(context.Request.Method) || !path.EndsWith(FileName, StringComparison.Ordinal))
            return false;
        var stamp = path[..^FileName.Length].TrimStart('/');
        var file = await database.RunInTransaction(() =>
            database.Rows(row => (byte[])row[0], "SELECT file FROM pictures WHERE stamp = @0", stamp).FirstOrDefault()
        );
        context.Response.ContentType = "image/png";
        if (file == null)
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        else
            await context.Response.Body.WriteAsync(file);
        return true;
    }

    private static ImageData Describe(string text, string stamp)
    {
        var record = (ImageData)XmlRecords.Read(text, typeof(ImageData), isSpoilt: true)!;
        record.ImageURL = $"http://home/{stamp}{FileName}";
        return record;
    }
}
