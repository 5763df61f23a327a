#!/usr/bin/env dotnet
// Creates the icon of the installed program from the window icon, in all sizes that Windows uses:
// dotnet run workshop/look/program-icon.cs
#:package SkiaSharp
#:package SkiaSharp.NativeAssets.Linux.NoDependencies
#:package Svg.Skia
#:property PublishAot=false

using System.Runtime.CompilerServices;
using SkiaSharp;
using Svg.Skia;

int[] sizes = [16, 20, 24, 32, 40, 48, 64, 128, 256];
var root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "../.."));
using var svg = new SKSvg();
var drawing = svg.Load(Path.Combine(root, "content/pictures/ui/window-icon.svg"))!;
var pictures = sizes.Select(Draw).ToArray();

using var file = new BinaryWriter(File.Create(Path.Combine(root, "src/Zidaz/Zidaz.ico")));
file.Write([0, 0, 1, 0, (byte)sizes.Length, 0]);
var place = 6 + 16 * sizes.Length;
for (var i = 0; i < sizes.Length; i++)
{
    // A size of 256 is written as 0.
    file.Write([(byte)sizes[i], (byte)sizes[i], 0, 0, 1, 0, 32, 0]);
    file.Write(pictures[i].Length);
    file.Write(place);
    place += pictures[i].Length;
}
foreach (var picture in pictures)
    file.Write(picture);

byte[] Draw(int size)
{
    using var surface = SKSurface.Create(new SKImageInfo(size, size));
    surface.Canvas.Scale(size / drawing.CullRect.Width);
    surface.Canvas.DrawPicture(drawing);
    return surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100).ToArray();
}

static string Here([CallerFilePath] string file = "") => file;
