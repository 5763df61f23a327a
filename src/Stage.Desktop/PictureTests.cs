namespace Zidaz.Tests;

using Zidaz.Desktop;

/// <summary>Tests of rendered images with real OpenGL, without a display.</summary>
public class PictureTests
{
    private DesktopWindow? mWindow;
    private Camera mCamera;

    [OneTimeSetUp]
    public void Open() => mWindow = Shots.OpenWindow();

    [OneTimeTearDown]
    public void Close() => mWindow?.Dispose();

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mCamera = new SceneObject("Camera").Add<Camera>();
        mCamera.Transform.Position = new Vector3(0, 0, -3);
        mCamera.Clear = CameraClear.Color;
        mCamera.Background = Color.Clear;
        mCamera.Target = new CameraTexture(64, 64);
    }

    private static MeshRenderer MakeSquare(Color color, float z)
    {
        var square = new SceneObject("Square").Add<MeshRenderer>();
        square.Transform.Position = new Vector3(0, 0, z);
        square.Mesh = new Mesh
        {
            Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
            Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
            Triangles = [0, 1, 2, 0, 2, 3],
            Box = new Bounds(Vector3.Zero, new Vector3(2, 2, 0)),
        };
        square.SharedMaterials = [new Material(Shader.Find("Self-Illumin/Diffuse")!) { Color = color }];
        return square;
    }

    private Color32 DrawMiddle()
    {
        mCamera.Draw();
        return mCamera.Target!.Read().GetPixel(32, 32);
    }

    private static void Expect(Color32 pixel, int r, int g, int b, int a = 255)
    {
        var far = Math.Max(
            Math.Max(Math.Abs(pixel.R - r), Math.Abs(pixel.G - g)),
            Math.Max(Math.Abs(pixel.B - b), Math.Abs(pixel.A - a))
        );
        Assert.That(far, Is.LessThan(5), $"{pixel} is not ({r}, {g}, {b}, {a})");
    }

    [Test]
    public void ACameraShowsWhatTheRunningCallHasChanged()
    {
        Expect(DrawMiddle(), 0, 0, 0, 0);
        var square = MakeSquare(Color.Red, 1);
        Expect(DrawMiddle(), 255, 0, 0);
        square.Material!.Color = Color.Blue;
        Expect(DrawMiddle(), 0, 0, 255);
        square.Transform.Euler = new Vector3(0, 180, 0);
        Expect(DrawMiddle(), 0, 0, 0, 0);
    }

    [Test]
    public void EachPartOfAMeshHasItsMaterial()
    {
        var square = MakeSquare(Color.Red, 0);
        square.Mesh!.Parts = [0, 3];
        square.SharedMaterials =
        [
            .. square.SharedMaterials,
            new Material(square.SharedMaterials[0]) { Color = Color.Blue },
        ];
        mCamera.Draw();
        var picture = mCamera.Target!.Read();
        Expect(picture.GetPixel(20, 44), 255, 0, 0);
        Expect(picture.GetPixel(44, 20), 0, 0, 255);
    }

    [Test]
    public void FadingThingsAreBlendedFromFarToNearWhateverTheirShader()
    {
        MakeSquare(new Color(1, 0, 0, .5f), 0);
        MakeSquare(Color.White, 1);
        MakeSquare(new Color(0, 0, 1, .5f), .5f);
        Expect(DrawMiddle(), 191, 64, 128);
    }

    [Test]
    public void ASpriteWithoutDepthIsDrawnInItsColour()
    {
        var picture = new Texture(2, 2);
        picture.Pixels.Fill(new Color32(255, 255, 255));
        var sprite = new SceneObject("Sprite").Add<SpriteRenderer>();
        sprite.Sprite = Sprite.Create(picture, new Rect(0, 0, 2, 2), new Vector2(.5f, .5f), 1);
        sprite.Transform.LocalScale = new Vector3(1, 1, 0);
        sprite.Color = Color.Green;
        Expect(DrawMiddle(), 0, 255, 0);
    }

    [TestCase(256, 2, TestName = "Fine stripes become grey in the distance")]
    [TestCase(171, 171, TestName = "A gradient of odd size keeps its middle")]
    public void DistantTexturesAreAveraged(int size, int period)
    {
        var square = MakeSquare(Color.White, 1);
        square.Mesh!.TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        Color32 Draw(Func<int, int> shade)
        {
            var texture = new Texture(size, size);
            for (var i = 0; i < size * size; i++)
            {
                var grey = (byte)shade(i % size);
                texture.Pixels[i] = new Color32(grey, grey, grey);
            }
            square.Material!.MainTexture = texture;
            return DrawMiddle();
        }
        var plain = Draw(_ => 127);
        Expect(Draw(x => 77 + x % period * 100 / (period - 1)), plain.R, plain.G, plain.B);
    }

    [TestCase(-1, false, 255, 0, TestName = "What stands before a canvas of a flat world covers it")]
    [TestCase(1, false, 0, 255, TestName = "What stands behind it is hidden")]
    [TestCase(0, true, 255, 0, TestName = "What belongs to a widget is drawn after it")]
    public void ModelsAndCanvasesShareAFlatWorld(float z, bool onCanvas, int red, int green)
    {
        mCamera.IsOrthographic = true;
        mCamera.HalfHeight = 2;
        var canvas = new SceneObject("Canvas", null, rect: true).Add<Canvas>();
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = mCamera;
        var panel = new SceneObject("Panel", canvas.Owner, rect: true).Add<Image>();
        panel.Color = Color.Green;
        panel.Rect.SizeDelta = new Vector2(500, 500);
        var square = MakeSquare(Color.Red, z);
        if (onCanvas)
            square.Owner.SetParent(panel.Owner);
        Expect(DrawMiddle(), red, green, 0);
    }

    [Test]
    public void AFigureShowsNoOtherOneThatAWidgetHides()
    {
        mCamera.IsOrthographic = true;
        mCamera.HalfHeight = 2;
        var canvas = new SceneObject("Canvas", null, rect: true).Add<Canvas>();
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = mCamera;
        MakeSquare(Color.Red, 0).Owner.SetParent(canvas.Owner);
        var panel = new SceneObject("Panel", canvas.Owner, rect: true).Add<Image>();
        panel.Color = Color.Green;
        panel.Rect.SizeDelta = new Vector2(500, 500);
        // The middle lies within its bounds, but not within the triangle.
        var triangle = MakeSquare(Color.Blue, 0);
        triangle.Mesh!.Triangles = [0, 1, 2];
        triangle.Transform.Position = new Vector3(-.5f, .5f, 0);
        triangle.Owner.SetParent(canvas.Owner);
        Expect(DrawMiddle(), 0, 255, 0);
    }

    // Only changed areas are repainted, so a missed change would stay on the screen.
    [Test]
    public void AFlatScreenShowsEveryChange([Values] bool hasWall)
    {
        var painter = (ScreenPainter)FramePainter.Backend;
        var behind = new SceneObject("Behind", null, rect: true).Add<Canvas>();
        behind.Order = -1;
        behind.Enabled = hasWall;
        var wall = new SceneObject("Wall", behind.Owner, rect: true).Add<Image>();
        wall.Color = Color.Black;
        wall.Rect.SizeDelta = new Vector2(2000, 2000);
        var canvas = new SceneObject("Canvas", null, rect: true).Add<Canvas>().Owner;
        var mask = new SceneObject("Mask", canvas, rect: true).Add<Mask>();
        var panel = new SceneObject("Panel", mask.Owner, rect: true).Add<RawImage>();
        var group = panel.Owner.Add<CanvasGroup>();
        var texture = new Texture(1, 1);
        ((RectTransform)mask.Transform).SizeDelta = new Vector2(400, 400);
        panel.Rect.SizeDelta = new Vector2(400, 400);
        panel.Texture = texture;

        void Shows(Color left, Color right)
        {
            Texture? picture = null;
            for (var tick = 0; tick < 3; tick++)
            {
                if (tick == 2)
                    painter.Finished = finished => picture = finished;
                painter.IsReady = true;
                Stage.Tick();
            }
            Expect(picture!.GetPixel(120, 90), (int)(left.R * 255), (int)(left.G * 255), (int)(left.B * 255));
            Expect(picture.GetPixel(200, 90), (int)(right.R * 255), (int)(right.G * 255), (int)(right.B * 255));
        }

        texture.SetPixel(0, 0, Color.Red);
        texture.Apply();
        Shows(Color.Red, Color.Red);
        panel.Rect.AnchoredPosition = new Vector2(200, 0);
        Shows(Color.Black, Color.Red);
        texture.SetPixel(0, 0, Color.Green);
        texture.Apply();
        Shows(Color.Black, Color.Green);
        group.Alpha = .5f;
        Shows(Color.Black, new Color(0, .5f, 0));
        group.Alpha = 1;
        panel.Rect.AnchoredPosition = default;
        Shows(Color.Green, Color.Green);
        ((RectTransform)mask.Transform).SizeDelta = new Vector2(100, 400);
        Shows(Color.Black, Color.Black);
        mask.Enabled = false;
        panel.Color = Color.Blue;
        panel.Texture = null;
        Shows(Color.Blue, Color.Blue);
        canvas.Active = false;
        Shows(Color.Black, Color.Black);
        wall.Color = Color.Red;
        Shows(hasWall ? Color.Red : Color.Black, hasWall ? Color.Red : Color.Black);
    }

    [Test]
    public void ModelsAmongWidgetsWaitUnlessTheyGoSomewhere()
    {
        var models = (CanvasModelPainter)CanvasPainter.Models!;
        var canvas = new SceneObject("Canvas", null, rect: true).Add<Canvas>();
        var figure = MakeSquare(Color.Red, 0);
        figure.Owner.SetParent(canvas.Owner);
        bool IsDrawn(bool hasNewModels = false)
        {
            var last = models.Version;
            models.BeginFlat(new Viewport(0, 0, Screen.Width, Screen.Height), hasNewModels);
            models.Prepare(
                canvas,
                [
                    [figure],
                ]
            );
            return models.Version != last;
        }

        Assert.That(IsDrawn(), "the first time");
        Assert.That(IsDrawn(), Is.False, "a moment later");
        Assert.That(IsDrawn(hasNewModels: true));
        figure.Transform.Position += Vector3.UnitY;
        Assert.That(IsDrawn(), Is.False, "while it breathes");
        figure.Transform.Position += 10 * Vector3.UnitY;
        Assert.That(IsDrawn(), "when it rises");
        models.FreeTargets();
        Assert.That(IsDrawn(), "when its picture is gone");
    }

    [Test]
    public void AModelInADialogMovesWhileTheWorldBehindItWaits()
    {
        mCamera.Target = null;
        MakeSquare(Color.Red, 1);
        var dialog = new SceneObject("Dialog", null, rect: true).Add<Canvas>();
        dialog.DimsAll = true;
        var present = MakeSquare(Color.Blue, 0);
        present.Owner.SetParent(dialog.Owner);
        Stage.Headless = false;
        try
        {
            for (var tick = 0; tick < Clock.Rate; tick++)
            {
                present.Transform.Position += Vector3.UnitX;
                ((ScreenPainter)FramePainter.Backend).IsReady = true;
                Stage.Tick();
                Assert.That(
                    RendererCache.Of(present).Box.Center.X,
                    Is.EqualTo(present.Transform.Position.X),
                    $"{tick}"
                );
            }
        }
        finally
        {
            Stage.Headless = true;
        }
    }

    // Static objects are drawn from a cache, so a missed change would stay on the screen.
    [Test]
    public void AStillWorldShowsEveryChange([Values(4, 2)] int quality)
    {
        Quality.Level = quality;
        mCamera.Target = null;
        mCamera.Background = Color.Black;
        new SceneObject("Sun").Add<Light>().HasShadows = false;
        var wall = MakeSquare(Color.Red, 1);
        var ball = MakeSquare(Color.Green, 0);
        var texture = new Texture(1, 1);
        ball.Transform.Position = new Vector3(5, 0, 0);

        void Shows(int r, int g, int b)
        {
            for (var time = 0; time < 3; time++)
                Expect(FramePainter.Capture().GetPixel(640, 360), r, g, b);
        }

        Shows(255, 0, 0);
        ball.Transform.Position = new Vector3(0, 1.1f, 0);
        Expect(FramePainter.Capture().GetPixel(640, 500), 0, 255, 0);
        ball.Transform.Position = Vector3.Zero;
        Shows(0, 255, 0);
        ball.Transform.Position = new Vector3(0, 0, 2);
        Shows(255, 0, 0);
        wall.Material!.Color = Color.Blue;
        Shows(0, 0, 255);
        wall.Material.Color = Color.White;
        wall.Material.MainTexture = texture;
        texture.SetPixel(0, 0, Color.Red);
        texture.Apply();
        Shows(255, 0, 0);
        wall.Owner.Active = false;
        Shows(0, 255, 0);
        mCamera.Transform.Euler = new Vector3(0, 180, 0);
        Shows(0, 0, 0);
    }

    // The background sprites of a 2D world are cached as well.
    [Test]
    public void AFlatWorldShowsEveryChange()
    {
        mCamera.Target = null;
        mCamera.Background = Color.Black;
        mCamera.IsOrthographic = true;
        mCamera.HalfHeight = 2;
        var figure = MakeSquare(Color.White, 0).Transform;
        figure.Position = new Vector3(2.5f, 0, 0);
        var texture = Plain(Color.Red);
        var ground = MakeSprite(texture, 1);
        var tile = MakeSprite(Plain(Color.Green), .5f);
        var letter = new SceneObject("Letter").Add<TextMesh>();
        letter.Transform.Position = new Vector3(0, 0, .2f);
        letter.CharacterSize = .4f;
        letter.Color = Color.Blue;

        void Shows(int r, int g, int b)
        {
            for (var time = 0; time < 3; time++)
            {
                // A figure at rest would become part of the static background.
                figure.Position += new Vector3(.01f, 0, 0);
                Expect(FramePainter.Capture().GetPixel(640, 360), r, g, b);
            }
        }

        Shows(0, 255, 0);
        letter.Content = "+";
        Shows(0, 0, 255);
        letter.Content = "";
        ground.SortingOrder = 1;
        Shows(255, 0, 0);
        ground.SortingOrder = 0;
        tile.Color = Color.Blue;
        Shows(0, 0, 0);
        tile.Transform.Position = new Vector3(5, 0, .5f);
        Shows(255, 0, 0);
        texture.SetPixel(0, 0, Color.Green);
        texture.Apply();
        Shows(0, 255, 0);
        figure.Position = Vector3.Zero;
        Shows(255, 255, 255);
        figure.Position = new Vector3(0, 0, 2);
        Shows(0, 255, 0);
        ground.Sprite = tile.Sprite;
        ground.Owner.Active = false;
        Shows(255, 255, 255);
    }

    private static SpriteRenderer MakeSprite(Texture picture, float z)
    {
        var sprite = new SceneObject("Sprite").Add<SpriteRenderer>();
        sprite.Sprite = Sprite.Create(picture, new Rect(0, 0, 1, 1), new Vector2(.5f, .5f), 1);
        sprite.Transform.Position = new Vector3(0, 0, z);
        return sprite;
    }

    [TestCase(4, true)]
    [TestCase(2, false)]
    public void EdgesAreSmoothUnlessTheMachineIsWeak(int quality, bool isSmooth)
    {
        Quality.Level = quality;
        mCamera.Target = null;
        mCamera.Background = Color.Black;
        MakeSquare(Color.Red, 0).Transform.Euler = new Vector3(0, 0, 10);
        var picture = FramePainter.Capture();
        var isBetween = Enumerable.Range(0, picture.Width).Any(x => picture.GetPixel(x, 360).R is > .1f and < .9f);
        Assert.That(isBetween, Is.EqualTo(isSmooth));
    }

    private sealed class Veil : Component
    {
        protected override void OnCameraDrawn(Camera camera)
        {
            var material = new Material(Shader.Find("IconMaker/Alpha")!);
            material.Set("_Alpha", .5f);
            camera.Cover(material);
        }
    }

    [Test]
    public void ForgottenTexturesGoWithoutACrash()
    {
        MakeSquare(Color.Red, 1);
        var own = mCamera.Target;
        for (var i = 0; i < 200; i++)
        {
            mCamera.Target = new CameraTexture(64, 64);
            mCamera.Draw();
            _ = mCamera.Target.Image;
            if (i % 10 != 0)
                continue;
            mCamera.Target = own;
            GC.Collect();
            Expect(DrawMiddle(), 255, 0, 0);
        }
    }

    [Test]
    public void AMaterialOverThePictureCanWriteItsAlpha()
    {
        MakeSquare(Color.Red, 1);
        mCamera.Owner.Add<Veil>();
        Expect(DrawMiddle(), 255, 0, 0, 128);
    }

    private static Texture Plain(Color color)
    {
        var texture = new Texture(1, 1);
        texture.SetPixel(0, 0, color);
        return texture;
    }

    [Test]
    public void AFigureWearsPicturesOverOneAnother()
    {
        mCamera.Owner.Add<Light>().Strength = 0;
        var square = MakeSquare(Color.White, 0);
        square.Mesh!.TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        var skin = new Material(Shader.Find("Avatar")!);
        square.SharedMaterials = [skin];
        var white = DrawMiddle();
        Color32 Lit(float r, float g, float b) =>
            new((byte)(white.R * r), (byte)(white.G * g), (byte)(white.B * b), 255);
        void Shows(float r, float g, float b) => Expect(DrawMiddle(), Lit(r, g, b).R, Lit(r, g, b).G, Lit(r, g, b).B);

        skin.Set("_DetailTex", Plain(new Color(1, .5f, 1)));
        Shows(1, .5f, 1);
        skin.Set("_DetailMask", Plain(Color.Red));
        skin.Set("_SkinColor", new Color(.5f, 1, .5f));
        square.Mesh.Colors =
        [
            new(255, 255, 255, 0),
            new(255, 255, 255, 0),
            new(255, 255, 255, 0),
            new(255, 255, 255, 0),
        ];
        Shows(.5f, .5f, .5f);
        skin.Set("_Decal1", Plain(new Color(1, 1, 1, .5f)));
        Shows(.75f, .75f, .75f);
        skin.Set("_DecalTex", Plain(Color.Red));
        Shows(.75f, .75f, .75f);
        skin.Shader = Shader.Find("Avatar/Splash")!;
        skin.Set("_DecalTex", Plain(Color.Red));
        Shows(1, 0, 0);
    }

    [Test]
    public void ThePatternOfAPetsCoatKeepsItsColor()
    {
        mCamera.Owner.Add<Light>().Strength = 0;
        var square = MakeSquare(Color.White, 0);
        square.Mesh!.TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        square.Mesh.Colors =
        [
            new(255, 255, 255, 32),
            new(255, 255, 255, 32),
            new(255, 255, 255, 32),
            new(255, 255, 255, 32),
        ];
        var coat = new Material(Shader.Find("Pet")!);
        square.SharedMaterials = [coat];
        coat.Set("_DetailTex", Plain(new Color(.25f, .75f, .5f)));
        var onWhite = DrawMiddle();
        coat.Set("_PrimaryColor", new Color(.9f, .6f, .5f));
        Expect(DrawMiddle(), onWhite.R, onWhite.G, onWhite.B);
    }

    [Test]
    public void AMirroredFigureShowsItsFront()
    {
        var square = MakeSquare(Color.Blue, 0);
        square.Enabled = false;
        var figure = new SceneObject("Figure").Add<SkinnedRenderer>();
        figure.Mesh = square.Mesh;
        figure.SharedMaterials = square.SharedMaterials;
        figure.Transform.LocalScale = new Vector3(-1, 1, 1);
        Expect(DrawMiddle(), 0, 0, 255);
    }

    [Test]
    public void AHoleCutsWhatIsDrawnBehindItLater()
    {
        MakeSquare(Color.Blue, 2);
        var veil = MakeSquare(new Color(1, 0, 0, .5f), 1);
        var hole = MakeSquare(Color.White, 0);
        hole.SharedMaterials = [new Material(Shader.Find("Hole")!)];
        hole.SortingOrder = 0;
        veil.SortingOrder = 1;
        Expect(DrawMiddle(), 0, 0, 255);
        hole.Enabled = false;
        Expect(DrawMiddle(), 128, 0, 128);
    }
}
