/*
 * Checks drawing through its public results: converted points, pixels read back, material values,
 * and calls that components receive. Each test builds its own small scene on a freshly reset
 * stage. Cameras, textures and materials answer at once, whereas visibility and particles only
 * advance with the stage's ticks, so those tests alternate between changing the scene, ticking and
 * comparing. Watcher and Purse are components that record such calls. Expected particle numbers
 * count 60 ticks as a second.
 */
namespace Zidaz.Tests;

using static Finger;

/// <summary>Tests of cameras, materials, visibility events and particles, without a window.</summary>
public class DrawingTests
{
    /// <summary>
    /// Collects the visibility events of its object in order, so that a missing, repeated or
    /// swapped one shows up in the comparison.
    /// </summary>
    private sealed class Watcher : Component
    {
        public readonly List<bool> Heard = [];

        protected override void OnSeen(bool seen) => Heard.Add(seen);
    }

    /// <summary>
    /// Camera.Main searches the scene's whole index, so a camera left by another test would change
    /// the results.
    /// </summary>
    [SetUp]
    public void Begin() => Stage.Reset();

    private static Camera MakeCamera(bool orthographic = false)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.IsOrthographic = orthographic;
        // Half of the screen's 720 units, so that an orthographic camera shows one world unit per
        // pixel. The perspective camera ignores it.
        camera.HalfHeight = 360;
        return camera;
    }

    [TestCase(false)]
    [TestCase(true)]
    public void PointsConvertBothWays(bool orthographic)
    {
        var camera = MakeCamera(orthographic);
        camera.Transform.Position = new Vector3(1, 2, -10);
        camera.Transform.Euler = new Vector3(10, 30, 0);
        // The conversions use only the transform and the lens, so they must work on a disabled
        // camera.
        camera.Enabled = false;
        // The second point lies behind the camera. In perspective its offsets are divided by -4 on
        // the way to the screen and multiplied by -4 on the way back, so it still returns to its
        // place.
        foreach (var depth in new[] { 4f, -4f })
        {
            var world = camera.Transform.ToWorld(new Vector3(.5f, .25f, depth));
            var screen = camera.WorldToScreen(world);
            Assert.That(screen.Z, Is.EqualTo(depth).Within(1e-4f));
            Assert.That(Vector3.Distance(camera.ScreenToWorld(screen), world), Is.LessThan(1e-3f));
        }
        // The middle of the screen is .5 in the viewport, which gives no sideways offset: the ray
        // runs along the camera's axis.
        var middle = camera.ScreenRay(new Vector2(640, 360));
        Assert.That(
            Vector3.Distance(middle.Origin, camera.Transform.ToWorld(new Vector3(0, 0, camera.Near))),
            Is.LessThan(1e-3f)
        );
        Assert.That(Vector3.Distance(middle.Direction, camera.Transform.Forward), Is.LessThan(1e-3f));
    }

    [Test]
    public void AnOrthographicCameraOfTheScreensHeightMeasuresInItsPixels()
    {
        // The half width is 360 * 1280 / 720 = 640, so the lower left pixel is at (-640, -360).
        var camera = MakeCamera(orthographic: true);
        Assert.That(
            Vector3.Distance(camera.ScreenToWorld(Vector3.Zero), new Vector3(-640, -360, 0)),
            Is.LessThan(1e-3f)
        );
        // Aspect and pixel size now follow the texture; the world's origin stays in the middle, at
        // (128, 64).
        camera.Target = new CameraTexture(256, 128);
        Assert.That(camera.WorldToScreen(Vector3.Zero), Is.EqualTo(new Vector3(128, 64, 0)));
    }

    [Test]
    public void WithoutOpenGLACameraDrawsItsBackground()
    {
        // Clear keeps its default, Sky, yet the background color is expected in the image.
        var camera = MakeCamera();
        camera.Background = Color.Red;
        camera.Target = new CameraTexture(4, 4);
        camera.Draw();
        Assert.That(camera.Target.Read().GetPixel(1, 3), Is.EqualTo(Color.Red));
    }

    [Test]
    public void TheMainCameraIsTheMarkedOneElseTheFirstOnTheScreen()
    {
        // Made first, but passed over because it renders to a texture and isn't marked as main.
        var feeding = MakeCamera();
        feeding.Target = new CameraTexture(8, 8);
        var first = MakeCamera();
        var second = MakeCamera();
        Assert.That(Camera.Main, Is.SameAs(first));
        second.IsMain = true;
        Assert.That(Camera.Main, Is.SameAs(second));
        // Only the feeding camera is still active, and it doesn't qualify.
        second.Enabled = first.Enabled = false;
        Assert.That(Camera.Main, Is.Null);
    }

    [Test]
    public void ADecodedPictureOutlivesApplyingNothing()
    {
        var red = new Texture(1, 1);
        red.SetPixel(0, 0, Color.Red);
        var read = Texture.Decode("Red", red.EncodePng())!;
        // No pixel was set since decoding, so this must not replace the decoded image with an
        // empty one.
        read.Apply();
        Assert.That(read.GetPixel(0, 0), Is.EqualTo(Color.Red));
        Assert.That(Texture.Decode("Again", read.EncodePng())!.GetPixel(0, 0), Is.EqualTo(Color.Red));
    }

    /// <summary>
    /// Switching to the highlight shader adds its values but keeps the texture and the active
    /// shader; switching back drops only what the first shader doesn't have.
    /// </summary>
    [Test]
    public void ValuesOfAMaterialOutliveAHighlight()
    {
        var material = new Material(Shader.Find("Self-Illumin/Diffuse")!);
        material.Set("_RimPower", 5f);
        Assert.That(material.GetFloat("_RimPower"), Is.Not.EqualTo(5), "the shader doesn't have it");

        var before = material.Shader;
        var picture = new Texture(1, 1);
        material.Set("_MainTex", picture);
        material.Shader = Shader.Find("MBHighlight")!;
        material.Set("_RimPower", 5f);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(material.GetFloat("_RimPower"), Is.EqualTo(5f));
            Assert.That(material.ActiveShader, Is.EqualTo(before));
            Assert.That(material.MainTexture, Is.EqualTo(picture));
        }
        material.Shader = before;
        Assert.That((material.Has("_RimPower"), material.MainTexture), Is.EqualTo((false, picture)));
        Assert.That(Shader.Find("No such"), Is.Null);
    }

    [Test]
    public void ARendererHasItsOwnMaterialsFromTheFirstReadingOn()
    {
        var clay = new Material { Name = "Clay" };
        var a = new SceneObject("A").Add<MeshRenderer>();
        var b = new SceneObject("B").Add<MeshRenderer>();
        a.SharedMaterials = b.SharedMaterials = [clay];
        // Reading Material gives this renderer its own instance, so the red reaches neither the
        // shared clay nor the other renderer.
        a.Material!.Color = Color.Red;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(a.Material.Name, Is.EqualTo("Clay (Instance)"));
            Assert.That(a.Materials[0].Color, Is.EqualTo(Color.Red));
            Assert.That(b.SharedMaterials[0], Is.EqualTo(clay));
            Assert.That(clay.Color, Is.EqualTo(Color.White));
        }

        // The copy is made while the material is red and has its own instance, so the later blue
        // doesn't reach it. Its name gets no second suffix.
        var copy = a.Owner.Copy().Get<MeshRenderer>()!;
        a.Material.Color = Color.Blue;
        Assert.That((copy.Material!.Name, copy.Material.Color), Is.EqualTo(("Clay (Instance)", Color.Red)));

        var sprite = new SceneObject("Sprite").Add<SpriteRenderer>();
        sprite.Color = Color.Green;
        Assert.That(sprite.Material!.Color, Is.EqualTo(Color.Green));
        Assert.That(new SceneObject("Other").Add<SpriteRenderer>().Color, Is.EqualTo(Color.White));
    }

    [Test]
    public void WhoComesIntoViewHearsOfItOnce()
    {
        var camera = MakeCamera();
        camera.Layers = 1 << 3;
        var shape = new SceneObject("Shape") { Layer = 3 };
        shape.Transform.Position = new Vector3(0, 0, 5);
        var renderer = shape.Add<MeshRenderer>();
        var watcher = shape.Add<Watcher>();
        renderer.Mesh = new Mesh { Box = new Bounds(Vector3.Zero, Vector3.One) };

        // Ticks twice, so that an event repeated in the second tick would be noticed. Clearing the
        // list afterwards makes each call cover only the changes since the one before.
        void Expect(params bool[] heard)
        {
            Stage.Tick();
            Stage.Tick();
            Assert.That(watcher.Heard, Is.EqualTo(heard));
            watcher.Heard.Clear();
        }
        Expect(true);
        // Moving behind the camera while inactive isn't reported; the loss of sight is heard once
        // the object is active again.
        shape.Active = false;
        shape.Transform.Position = new Vector3(0, 0, -5);
        Expect();
        shape.Active = true;
        Expect(false);
        // At depth 5 the view ends at 5 * tan 30° = 2.89 above the axis. The object's position is
        // outside, but its box still reaches in.
        shape.Transform.Position = new Vector3(0, 3.1f, 5);
        Expect(true);
        renderer.Enabled = false;
        Expect(false);
        renderer.Enabled = true;
        // Layer 0 isn't in the camera's mask, so enabling the renderer again brings no event.
        shape.Layer = 0;
        Expect();
    }

    [Test]
    public void ParticlesInFlightOutliveTheirSource()
    {
        var particles = new SceneObject("Stars").Add<Particles>();
        particles.Effect = new ParticleEffect
        {
            Burst = 3,
            Rate = 60,
            Lifetime = new Vector2(.5f),
            Speed = new Vector2(2),
            Spread = 0,
            Most = 20,
        };
        particles.Transform.LocalScale = new Vector3(2);
        particles.Play();
        Assert.That(particles.Flying, Has.Count.EqualTo(3));
        // The burst of 3 and one more per tick would make 23, but Most stops them at 20.
        Ticks(20);
        Assert.That(particles.Flying, Has.Count.EqualTo(20), "no more than the most");
        // Speed 2 times scale 2 gives 4 units per second, for a third of a second.
        Assert.That(
            particles.Flying[0].Position.Y,
            Is.EqualTo(4 * 20 / 60f).Within(.1f),
            "its speed grows with the object"
        );

        particles.Stop();
        Assert.That((particles.IsPlaying, particles.IsAlive), Is.EqualTo((false, true)));
        // A lifetime of .5 seconds is 30 ticks, so even a particle emitted just before the stop is
        // gone after 31.
        Ticks(31);
        Assert.That((particles.IsAlive, particles.Flying.Count), Is.EqualTo((false, 0)));
    }

    private sealed class Purse : Component
    {
        public int Coins { get; private set; }

        protected override void OnParticle(Particles source) => Coins++;
    }

    [Test]
    public void ABurstFliesToItsGoalWhichHearsOfEach()
    {
        var purse = new SceneObject("Purse").Add<Purse>();
        purse.Transform.Position = new Vector3(0, 5, 0);
        var coins = new SceneObject("Coins").Add<Particles>();
        var shared = new ParticleEffect
        {
            Burst = 7,
            Rate = 0,
            Duration = .1f,
            Lifetime = new(.4f, .5f),
        };
        coins.Effect = shared;
        coins.Goal = purse.Owner;
        // OwnEffect is separate from the assigned effect: this source emits 4, while the shared
        // one keeps its 7.
        coins.OwnEffect!.Burst = 4;
        coins.Play();
        Ticks(20);
        // Lifetimes are 24 to 30 ticks, so after 20 nothing has arrived yet. The pause outlasts
        // them all and must neither end nor deliver a particle.
        coins.Pause();
        Ticks(60);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(purse.Coins, Is.EqualTo(0));
            Assert.That(coins.IsAlive);
            Assert.That(shared.Burst, Is.EqualTo(7));
        }
        // Continues the same flight instead of starting a new burst: 20 + 20 ticks exceed the
        // longest lifetime, and exactly 4 coins arrive.
        coins.Play();
        Ticks(20);
        Assert.That((purse.Coins, coins.IsAlive), Is.EqualTo((4, false)));
    }
}
