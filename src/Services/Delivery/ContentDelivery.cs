namespace Zidaz.Services;

using System.Net;
using Microsoft.AspNetCore.Http;

/// <summary>Static file server: the product configuration, content files, lesson media, and the pages that a parent agrees to.</summary>
internal sealed class ContentDelivery(HomeServerOptions options)
{
    private const string Configuration = "/config/";
    private const string Files = "/content/";
    private const string Documents = "/customercare/";

    private readonly LessonMedia mLessonMedia = new(options);
    private readonly string mRoot = Path.GetFullPath(options.ContentFolder) + Path.DirectorySeparatorChar;

    /// <summary>Sends a page that a parent opens in the browser. Returns false if the path is none.</summary>
    public async Task<bool> TryShowDocument(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (
            !HttpMethods.IsGet(context.Request.Method)
            || !path.StartsWith(Documents, StringComparison.Ordinal)
            || typeof(ContentDelivery).Assembly.GetManifestResourceStream(path[Documents.Length..] + ".html")
                is not { } page
        )
            return false;
        context.Response.ContentType = "text/html; charset=utf-8";
        using var text = new StreamReader(page);
        var html = await text.ReadToEndAsync();
        await context.Response.WriteAsync(
            html.Replace("{folder}", WebUtility.HtmlEncode(options.FamilyFolder), StringComparison.Ordinal)
        );
        return true;
    }

    /// <summary>Returns false if another handler is responsible for the path.</summary>
    public async Task<bool> TryHandle(HttpContext context)
    {
        if (!HttpMethods.IsGet(context.Request.Method))
            return false;
        var path = context.Request.Path.Value ?? "";
        if (
            path.StartsWith(Configuration, StringComparison.Ordinal)
            && path.EndsWith($"/{options.ProductName}.xml", StringComparison.Ordinal)
        )
        {
            await context.Response.WriteAsync(
                TripleDES.EncryptASCII(
                    Utilities.ProcessSendObject(ProductConfiguration.Make(options)),
                    options.ConfigurationKey
                )!
            );
            return true;
        }
        // Health check, with which the game finds out whether the server is available again.
        if (path is "/" or Files || path.EndsWith(".asmx", StringComparison.Ordinal))
        {
            await context.Response.WriteAsync("ok");
            return true;
        }
        if (path.StartsWith(LessonMedia.UrlPath + "/", StringComparison.Ordinal))
        {
            if (await mLessonMedia.Find(path[(LessonMedia.UrlPath.Length + 1)..]) is { } file)
                await context.Response.Body.WriteAsync(file);
            else
                context.Response.StatusCode = 404;
            return true;
        }
        if (!path.StartsWith(Files, StringComparison.Ordinal))
            return false;
        // Prevents path traversal out of the content folder.
        var content = Path.GetFullPath(Path.Combine(mRoot, path[Files.Length..]));
        if (content.StartsWith(mRoot, StringComparison.Ordinal) && File.Exists(content))
            await context.Response.SendFileAsync(content);
        else
            context.Response.StatusCode = 404;
        return true;
    }
}
