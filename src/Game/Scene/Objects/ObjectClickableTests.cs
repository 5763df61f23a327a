/*
 * Sends pointer events straight to a sign and compares what it reports and which shaders its two
 * renderers end up with. Begin builds a fresh stage for each case, with a listener that writes
 * each message as a word into the shared list Heard. Tests that depend on time call Run before
 * they check. The last test puts an animated figure on the same object and activates it directly,
 * without a pointer.
 */
namespace Zidaz.Tests;

using DEZidaz;
using static Finger;

/// <summary>Tests of clicks and highlights on objects of the world, and of when they don't react.</summary>
public class ObjectClickableTests
{
    /// <summary>
    /// Static, because the nested listener has no reference to the test; Begin must clear it, or
    /// words of the previous case would remain.
    /// </summary>
    private static readonly List<string> Heard = [];
    private static readonly Shader Plain = Shader.Find("Diffuse")!;
    private static readonly Shader Rim = Shader.Find("MBHighlight")!;

    private sealed class Sign : ObjectClickable
    {
        public bool Near = true;

        /// <summary>
        /// Replaces the distance check by a flag, so no test has to place a player.
        /// </summary>
        public override bool WithinRange() => Near;
    }

    private sealed class Listener : Component
    {
        private void OnHoverEnter(SceneObject o) => Heard.Add("hover");

        private void OnHoverExit(SceneObject o) => Heard.Add("leave");

        private void OnPress(SceneObject o) => Heard.Add("press");

        private void OnClick(SceneObject o) => Heard.Add("click");
    }

    private Sign mSign = null!;
    private MeshRenderer mFirst = null!;
    private MeshRenderer mSecond = null!;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Heard.Clear();
        var o = new SceneObject("Sign");
        mFirst = o.Add<MeshRenderer>();
        mSecond = new SceneObject("Board", o).Add<MeshRenderer>();
        mFirst.SharedMaterials = mSecond.SharedMaterials = [new Material()];
        mSign = o.Add<Sign>();
        mSign._HighlightMaterial = new Material(Rim);
        mSign._MessageObject = new SceneObject("Listener");
        mSign._MessageObject.Add<Listener>();
        // Activation is heard through the static event and not as a message to the listener, so
        // the two ways of reporting are told apart.
        ObjectClickable.OnActivated += activated => Heard.Add("activate");
    }

    /// <summary>
    /// Too far away, the sign still reports hover, press and click; only the activation is missing.
    /// </summary>
    [TestCase("", "hover press click activate leave")]
    [TestCase("far", "hover press click leave")]
    [TestCase("switched off", "")]
    [TestCase("all off", "")]
    [TestCase("all off, but not this one", "hover press click activate leave")]
    [TestCase("modal screen", "")]
    [TestCase("disabled", "")]
    public void ATapIsTold(string state, string heard)
    {
        mSign.Near = state != "far";
        mSign._Active = state != "switched off";
        mSign.Enabled = state != "disabled";
        // The text of the case sets both switches: "all off, but not this one" turns the global
        // one off and makes the sign ignore it, while "all off" leaves the sign bound to it.
        mSign._UseGlobalActive = !state.EndsWith("not this one");
        ObjectClickable.pGlobalActive = !state.StartsWith("all off");
        if (state == "modal screen")
            UI._GlobalExclusiveUI = new SceneObject("Screen", rect: true).Add<UI>();
        Tap();
        Assert.That(string.Join(" ", Heard), Is.EqualTo(heard));
    }

    /// <summary>
    /// NUnit runs all four combinations of the two flags.
    /// </summary>
    [Test]
    public void TheRimComesAndGoes([Values] bool firstOnly, [Values] bool inSight)
    {
        mSign._FirstOnly = firstOnly;
        mSign._Range = inSight ? 5 : 0;
        mSign.OnPointerEnter(new PointerEvent());
        Assert.That((mFirst.Material!.Shader, mSecond.Material!.Shader), Is.EqualTo((Rim, firstOnly ? Plain : Rim)));
        mSign.OnPointerExit(new PointerEvent());
        Assert.That((mFirst.Material.Shader, mSecond.Material.Shader), Is.EqualTo((Plain, Plain)));
        Run(.6f);
        // No pointer is on the sign any more, so a rim here can only come from the range: 5 lights
        // it again, 0 doesn't.
        Assert.That(mFirst.Material.Shader, Is.EqualTo(inSight ? Rim : Plain));
    }

    /// <summary>A finger touches the sign while a hint makes it flash.</summary>
    [Test]
    public void TheRimGoesWithTheLastOfTwoLights([Values] bool flashEndsFirst)
    {
        var e = new PointerEvent();
        var flash = new RimLight();
        flash.Show([mFirst], "MBHighlight", mSign._HighlightMaterial);
        mSign.OnPointerEnter(e);
        if (flashEndsFirst)
            flash.Hide();
        else
            mSign.OnPointerExit(e);
        // One of two lights has gone out, so the count that RimLight keeps for the material has
        // dropped from 2 to 1, and the shader must stay.
        Assert.That(mFirst.Material!.Shader, Is.EqualTo(Rim));
        // Both are ended here, whichever went first; the repeated call must change nothing, as
        // Hide does when its light is already off.
        flash.Hide();
        mSign.OnPointerExit(e);
        Assert.That(mFirst.Material.Shader, Is.EqualTo(Plain));
    }

    [Test]
    public void ALostHoverIsDroppedSoon()
    {
        mSign.OnPointerEnter(new PointerEvent());
        ObjectClickable.pGlobalActive = false;
        // No exit event is sent, so the sign itself has to notice during this time that it was
        // switched off.
        Run(.6f);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mSign.pMouseOver, Is.False);
            Assert.That(ObjectClickable.pMouseOverObject, Is.Null);
            Assert.That(mFirst.Material!.Shader, Is.EqualTo(Plain));
        }
    }

    /// <summary>A quick swipe switches everything off for less time than passes between two checks.</summary>
    [Test]
    public void ASwipedSignDoesntStayLit()
    {
        mSign.OnPointerEnter(new PointerEvent());
        ObjectClickable.pGlobalActive = false;
        // Arrives while everything is off, and must still count: by the time Run starts, the
        // switch is on again and shows no trace of the gap.
        mSign.OnPointerExit(new PointerEvent());
        ObjectClickable.pGlobalActive = true;
        Run(.6f);
        Assert.That((mSign.pMouseOver, mFirst.Material!.Shader), Is.EqualTo((false, Plain)));
    }

    [Test]
    public void AFigurePlaysItsClipsInTurnAndRests()
    {
        var clips = mSign.Owner.Add<ClipPlayer>();
        foreach (var name in new[] { "Idle", "Wave", "Dance" })
            clips.Add(new Clip { Name = name, Length = .5f });
        // Set before the figure is added, because its OnCreate reads the default clip only once.
        clips.Default = clips.Find("Idle");
        var figure = mSign.Owner.Add<ObjectClickableAnimate>();
        figure._AnimationList =
        [
            new() { _AnimationName = "Wave", _WrapMode = WrapMode.Once },
            new() { _AnimationName = "Dance", _Time = 1 },
        ];
        var seen = new List<string>();
        for (var click = 0; click < 3; click++)
        {
            figure.OnActivate();
            seen.Add(clips.Playing);
            // Longer than both ways back to Idle: Wave ends by itself after .5 seconds, and Dance
            // loops until its _Time of 1 second is up. The third click then finds the index back
            // at 0 and plays Wave again.
            Run(1.2f);
            seen.Add(clips.Playing);
        }
        Assert.That(seen, Is.EqualTo(new[] { "Wave", "Idle", "Dance", "Idle", "Wave", "Idle" }));
    }

    private void Tap()
    {
        var e = new PointerEvent();
        mSign.OnPointerEnter(e);
        mSign.OnPointerDown(e);
        mSign.OnPointerUp(e);
        mSign.OnPointerExit(e);
    }
}
