#!/usr/bin/env dotnet
// Draws sample screens with the UI graphics and the typeface as the game would, into artifacts/look, and an overview of them to sheet.jpg
// next to this file: dotnet run workshop/look/sheet.cs
#:package SkiaSharp
#:package SkiaSharp.NativeAssets.Linux.NoDependencies
#:package Svg.Skia
#:property PublishAot=false

using System.Runtime.CompilerServices;
using SkiaSharp;
using Svg.Skia;

var root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "../.."));
var target = Path.Combine(root, "artifacts/look");
Directory.CreateDirectory(target);
new Sheet(root, target).DrawAll();

static string Here([CallerFilePath] string file = "") => file;

internal sealed class Sheet(string root, string target)
{
    private const int Width = 1280,
        Height = 720;
    private static readonly SKColor Ink = SKColor.Parse("#322f5c");
    private readonly string mPictures = Path.Combine(root, "content/pictures");
    private readonly Dictionary<string, SKPicture> mLoaded = [];
    private readonly Dictionary<string, float[]> mBorders = File.ReadLines(
            Path.Combine(root, "content/pictures/ui/borders.tsv")
        )
        .Skip(1)
        .Select(row => row.Split('\t'))
        .ToDictionary(row => Path.GetFileNameWithoutExtension(row[0]), row => row[1..5].Select(float.Parse).ToArray());
    private readonly SKTypeface mBold = SKTypeface.FromFile(
        Path.Combine(root, "content/typeface/ZidazSchool-Bold.ttf")
    );
    private readonly SKTypeface mRegular = SKTypeface.FromFile(
        Path.Combine(root, "content/typeface/ZidazSchool-Regular.ttf")
    );
    private SKCanvas mCanvas = new(new SKBitmap(1, 1));

    public void DrawAll()
    {
        Screen("lesson", Lesson);
        Screen("options", Options);
        Screen("store", Store);
        Screen("icons", Icons);
        Screen("typeface", Typeface);
        Screen("title", () => Background("#ffffff", "#ffffff", "title-zidaz"));
        SaveSheet(["title", "lesson", "options", "store", "icons", "typeface"]);
    }

    private void SaveSheet(string[] names)
    {
        const int columns = 2,
            wide = 800,
            high = 450,
            gap = 8;
        using var surface = SKSurface.Create(
            new SKImageInfo((wide + gap) * columns + gap, (high + gap) * names.Length / columns + gap)
        );
        surface.Canvas.Clear(SKColors.White);
        for (var i = 0; i < names.Length; i++)
        {
            using var screen = SKImage.FromEncodedData(Path.Combine(target, names[i] + ".png"));
            var corner = new SKPoint(gap + i % columns * (wide + gap), gap + i / columns * (high + gap));
            surface.Canvas.DrawImage(
                screen,
                SKRect.Create(corner, new(wide, high)),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
        }
        using var image = surface.Snapshot();
        using var file = File.Create(Path.Combine(root, "workshop/look/sheet.jpg"));
        image.Encode(SKEncodedImageFormat.Jpeg, 74).SaveTo(file);
    }

    private void Screen(string name, Action draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        mCanvas = surface.Canvas;
        draw();
        using var image = surface.Snapshot();
        using var file = File.Create(Path.Combine(target, name + ".png"));
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
        Console.WriteLine(file.Name);
    }

    // ---------- the screens
    private void Lesson()
    {
        Background("#8fd8fa", "#d8f3fd", "load-harbour");
        Button("blue", "home", 20, 16, 88);
        Button("purple", "speaker", 1172, 16, 88);
        Part("progress-trough", 400, 30, 480, 40);
        Part("progress-fill-green", 400, 30, 300, 40);
        Part("icon-star", 850, 12, 76, 76);
        Part("speech-bubble", 330, 110, 620, 120);
        Text("Find the hat.", 640, 180, 44);
        string[] things = ["ball", "hat", "boat", "egg"],
            cards = ["white", "selected", "white", "white"];
        for (var i = 0; i < 4; i++)
        {
            Part("card-" + cards[i], 166 + i * 244, 280, 216, 232);
            Part("icon-" + things[i], 194 + i * 244, 308, 160, 160);
        }
        Part("icon-hand", 500, 420, 120, 120);
        Button("white", "hint", 20, 600, 104);
        Button("green", "next", 1156, 600, 104);
        Button("disabled", "back", 1040, 608, 96);
    }

    private void Options()
    {
        Background("#8fd8fa", "#d8f3fd", "load-village");
        Fill("#322f5c60", 0, 0, Width, Height);
        Part("panel-white", 290, 80, 700, 540);
        Part("panel-title", 440, 44, 400, 84);
        Text("Options", 640, 98, 42, SKColors.White);
        Button("red", "close", 940, 50, 84);
        string[] icons = ["music", "speaker", "voice"];
        for (var i = 0; i < 3; i++)
        {
            var y = 160 + i * 88;
            Button("blue", icons[i], 330, y, 72);
            Part("slider-trough", 430, y + 22, 360, 24);
            Part("slider-fill", 430, y + 22, 120 + i * 90, 24);
            Part("slider-thumb", 525 + i * 90, y + 8, 54, 54);
            Part(i == 1 ? "toggle-off" : "toggle-on", 840, y + 6, 96, 60);
        }
        Part("text-field", 330, 430, 330, 64);
        Text("Mia", 352, 474, 34, align: SKTextAlign.Left);
        Part("text-field-active", 680, 430, 256, 64);
        Part("check-box-on", 330, 512, 56, 56);
        Part("check-box", 400, 512, 56, 56);
        Pill("white", "No", 480, 516, 150);
        Pill("green", "Yes", 650, 516, 150);
        Pill("disabled", "Save", 815, 516, 130, "#8b93b5");
        Part("tooltip", 1000, 130, 190, 60);
        Text("Close", 1095, 168, 26, SKColors.White);
    }

    private void Store()
    {
        Background("#b7a2f5", "#e8defc", null);
        Button("blue", "back", 20, 16, 88);
        Part("panel-white", 250, 10, 210, 74);
        Part("icon-coin", 262, 16, 58, 58);
        Text("250", 390, 60, 38);
        Part("panel-white", 490, 10, 210, 74);
        Part("icon-gem", 502, 16, 58, 58);
        Text("12", 620, 60, 38);
        Button("yellow", "bag", 1172, 16, 88);
        Part("badge-red", 1228, 12, 40, 40);
        Text("3", 1248, 39, 24, SKColors.White);
        string[] tabs = ["hat", "shirt", "trousers", "shoe", "bag"];
        for (var i = 0; i < tabs.Length; i++)
        {
            Part(i == 1 ? "button-square-yellow" : "button-square-white", 30, 130 + i * 112, 108, 104);
            Part("icon-" + tabs[i], 50, 143 + i * 112, 68, 68);
        }
        Part("panel-blue", 160, 120, 780, 570);
        string[] wares = ["shirt", "hanger", "crown", "hat", "rocket", "balloon"];
        for (var i = 0; i < 6; i++)
        {
            int x = 190 + i % 3 * 236,
                y = 146 + i / 3 * 264;
            Part(i == 2 ? "card-selected" : "card-white", x, y, 220, 244);
            Part("icon-" + wares[i], x + 42, y + 16, 136, 136);
            Part(i == 4 ? "button-pill-disabled" : "button-pill-green", x + 30, y + 160, 160, 64);
            Part(i == 4 ? "icon-lock" : "icon-coin", x + 44, y + 170, 40, 40);
            Text($"{20 + i * 15}", x + 124, y + 201, 30, i == 4 ? SKColor.Parse("#8b93b5") : SKColors.White);
        }
        Part("scroll-bar", 905, 150, 20, 500);
        Part("scroll-thumb", 905, 170, 20, 160);
        string[] rows = ["friends", "paw", "book", "gift"];
        for (var i = 0; i < 4; i++)
        {
            Part(i == 1 ? "list-row-selected" : "list-row", 966, 130 + i * 92, 290, 84);
            Part("icon-" + rows[i], 980, 138 + i * 92, 62, 62);
            Text(rows[i], 1060, 182 + i * 92, 30, align: SKTextAlign.Left);
        }
        Part("frame-yellow", 966, 510, 140, 150);
        Part("card-back", 1122, 510, 132, 150);
        for (var i = 0; i < 5; i++)
            Part(i == 2 ? "page-dot-on" : "page-dot", 1040 + i * 30, 672, 24, 24);
    }

    private void Icons()
    {
        Background("#5fb6ee", "#8fd0f7", null);
        var icons = Directory
            .GetFiles(Path.Combine(mPictures, "ui"), "icon-*.svg")
            .Select(Path.GetFileNameWithoutExtension)
            .Order()
            .ToArray();
        for (var i = 0; i < icons.Length; i++)
            Part(icons[i]!, 14 + i % 14 * 90, 10 + i / 14 * 88, 80, 80);
    }

    private void Typeface()
    {
        Fill("#fffaf0", 0, 0, Width, Height);
        string[] rows = ["abcdefghijklm", "nopqrstuvwxyz", "ABCDEFGHIJKLM", "NOPQRSTUVWXYZ", "0123456789 &?!"];
        for (var i = 0; i < rows.Length; i++)
        {
            foreach (var line in (float[])[0, 46, 65])
                Fill("#d9def0", 40, 106 + i * 108 - line, 800, 1.5f);
            Text(rows[i], 40, 106 + i * 108, 88, align: SKTextAlign.Left, face: mRegular);
        }
        Text("Zidaz", 1050, 150, 120, SKColor.Parse("#f04a45"));
        float[] sizes = [44, 34, 26, 20, 16];
        for (var i = 0; i < sizes.Length; i++)
        {
            Text("Find the apple.", 1050, 230 + i * 48, sizes[i]);
            Text("Where is the dog?", 1050, 486 + i * 44, sizes[i], face: mRegular);
        }
        Text("ä é ñ ß ç å ø  + − × ÷ =  « » “ ”", 40, 660, 44, align: SKTextAlign.Left);
    }

    // ---------- what they are made of
    private void Button(string colour, string icon, float x, float y, float size)
    {
        Part("button-round-" + colour, x, y, size, size);
        Part("icon-" + icon, x + size * .2f, y + size * .175f, size * .6f, size * .6f);
    }

    private void Pill(string colour, string text, float x, float y, float width, string? ink = null)
    {
        Part("button-pill-" + colour, x, y, width, 72);
        Text(
            text,
            x + width / 2,
            y + 46,
            34,
            ink != null ? SKColor.Parse(ink)
                : colour == "white" ? Ink
                : SKColors.White
        );
    }

    private void Background(string top, string bottom, string? picture)
    {
        using var paint = new SKPaint();
        paint.Shader = SKShader.CreateLinearGradient(
            default,
            new(0, Height),
            [SKColor.Parse(top), SKColor.Parse(bottom)],
            SKShaderTileMode.Clamp
        );
        mCanvas.DrawRect(0, 0, Width, Height, paint);
        var file = Path.Combine(mPictures, "backgrounds", picture + ".jpg");
        if (picture == null || !File.Exists(file))
            return;
        using var image = SKImage.FromEncodedData(file);
        mCanvas.DrawImage(image, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    private void Fill(string colour, float x, float y, float width, float height)
    {
        // "#rrggbbaa"
        using var paint = new SKPaint
        {
            Color = SKColor
                .Parse(colour[..7])
                .WithAlpha(colour.Length > 7 ? Convert.ToByte(colour[7..], 16) : (byte)255),
        };
        mCanvas.DrawRect(x, y, width, height, paint);
    }

    private void Text(
        string text,
        float x,
        float y,
        float size,
        SKColor? colour = null,
        SKTextAlign align = SKTextAlign.Center,
        SKTypeface? face = null
    )
    {
        using var font = new SKFont(face ?? mBold, size)
        {
            Subpixel = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
        };
        using var paint = new SKPaint { Color = colour ?? Ink, IsAntialias = true };
        mCanvas.DrawText(text, x, y, align, font, paint);
    }

    /// <summary>Draws a picture into a box: with nine-slice scaling if it has borders, otherwise stretched.</summary>
    private void Part(string name, float x, float y, float width, float height)
    {
        if (!mLoaded.TryGetValue(name, out var picture))
            mLoaded[name] = picture = new SKSvg().Load(Path.Combine(mPictures, "ui", name + ".svg"))
                ?? throw new InvalidDataException(name);
        var size = picture.CullRect.Size;
        var b = mBorders.GetValueOrDefault(name, [0, 0, 0, 0]);
        float[] fromX = [0, b[0], size.Width - b[2], size.Width],
            fromY = [0, b[3], size.Height - b[1], size.Height];
        float[] toX = Stretch(b[0], b[2], width),
            toY = Stretch(b[3], b[1], height);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                SKRect from = new(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]);
                SKRect to = new(x + toX[column], y + toY[row], x + toX[column + 1], y + toY[row + 1]);
                if (from.Width <= 0 || from.Height <= 0 || to.Width <= 0 || to.Height <= 0)
                    continue;
                mCanvas.Save();
                mCanvas.ClipRect(to);
                mCanvas.Translate(to.Left, to.Top);
                mCanvas.Scale(to.Width / from.Width, to.Height / from.Height);
                mCanvas.Translate(-from.Left, -from.Top);
                mCanvas.DrawPicture(picture);
                mCanvas.Restore();
            }
        }
    }

    /// <summary>Returns the positions of the borders in a box of this length. They shrink if the box is too short for them.</summary>
    private static float[] Stretch(float start, float end, float length)
    {
        var scale = Math.Min(1, length / Math.Max(1, start + end));
        return [0, MathF.Round(start * scale), MathF.Round(length - end * scale), length];
    }
}
